using System.Numerics;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>Shows over a lost level what it has cost: the last heart of the row floats away. It ends by itself.</summary>
public sealed class LifeLostBanner : Component
{
    private const float LiftOff = 0.4f;
    private const float Duration = 1.5f;
    private const float HeartSize = 136;

    private static readonly Color Spent = Palette.Brown.WithAlpha(0.2f);
    private static readonly Vector3 Flight = new(0.7f, 3.6f, 0);

    private readonly Label words = new("", TextStyles.Body(52));
    private readonly CanvasGroup fading = new();
    private readonly SceneObject leaving;
    private readonly ComponentPool hearts = new()
    {
        parent = Ui.Node("Hearts", UiBox.Fill(), new Stack { IsRow = true, Spacing = 8 }),
        template = static () => Looks.Icon("ui/heart", UiBox.Middle(HeartSize, HeartSize)),
    };

    private SceneObject? emptied;
    private Action? onComplete;
    private float time;

    private LifeLostBanner() =>
        leaving = Ui.Node(
            "Leaving",
            UiBox.Middle(HeartSize, HeartSize),
            fading,
            new Image("ui/heart"),
            Looks.Text("-1", TextStyles.OnColor(58, Palette.DeepRed), UiBox.Fill(0, 10, 0, 0))
        );

    public static SceneObject Create()
    {
        LifeLostBanner banner = new();
        return Ui.Node(
            "LifeLost",
            UiBox.Fill(),
            banner,
            Looks.Shade(0.8f),
            Looks.Panel(
                UiBox.Middle(980, 520, up: -25),
                Looks.Title("Not this time"),
                Looks.Text(banner.words, UiBox.Bottom(820, 90, up: 76)),
                Looks.Inset(UiBox.Top(820, 190, down: 140), banner.hearts.parent!, banner.leaving)
            )
        );
    }

    /// <param name="onComplete">Takes the banner off the stack, together with the level below it.</param>
    public void Show(Action onComplete)
    {
        (this.onComplete, time) = (onComplete, 0);
        int lives = EnergyManager.instance.ownedPlayCoins;
        words.Text = lives switch
        {
            0 => "Good try! A new life is on its way.",
            1 => "Good try! You have 1 life left.",
            _ => $"Good try! You have {lives} lives left.",
        };
        ShowHearts(lives);
        NavigationManager.instance?.Push(this, isModal: true);
        Pose();
        VxSoundSystem.Play(VxSoundSystem.SFXType.LifeLost);
    }

    protected override void Update()
    {
        time += Host.Current.Clock.Delta;
        Pose();
        if (time >= Duration)
        {
            onComplete?.Invoke();
        }
    }

    private void ShowHearts(int lives)
    {
        int places = EnergyControlConfig.instance.totalCoin;
        hearts.Clear();
        for (int i = 0; i < places; i++)
        {
            hearts.Next<Image>()!.Color = i < lives ? Color.White : Spent;
        }

        emptied = hearts.UsedObjects[Math.Min(lives, places - 1)];
    }

    private void Pose()
    {
        float t = Math.Clamp((time - LiftOff) / (Duration - LiftOff), 0, 1);
        float risen = Curve.EaseOut.Evaluate(t);
        leaving.LocalPosition = emptied!.LocalPosition + (Flight * risen);
        leaving.Scaled(1 + (0.5f * risen)).Turned(-14 * risen);
        fading.Alpha = Math.Min(1, (1 - t) * 3);
    }
}
