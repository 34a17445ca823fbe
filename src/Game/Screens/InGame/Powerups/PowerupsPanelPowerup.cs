using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>The button of one in-game powerup, with the number that the player has.</summary>
public sealed class PowerupsPanelPowerup : Component
{
    private PowerupsPanel? panel;

    public required Image picture { get; init; }

    /// <summary>Points at the powerup when the last moves can't finish the goals.</summary>
    public required SceneObject arrowAnimator { get; init; }
    public required Label countLabel { get; init; }
    public required ItemStyleSet activeStyle { get; init; }
    public required ItemStyleSet notActiveStyle { get; init; }

    public PowerupsDB.PowerupDefinition? powerup { get; private set; }

    /// <summary>A card with the powerup and its number, 226 x 240.</summary>
    public static SceneObject Create()
    {
        Image image = new() { KeepsShape = true, HasShadow = true };
        Image card = new("ui/powerup-card") { HasShadow = true };
        Image badge = new("ui/count-badge");
        Label count = new("", TextStyles.OnColor(54, Palette.DeepGreen));
        SceneObject arrow = Arrow();
        PowerupsPanelPowerup button = new()
        {
            picture = image,
            arrowAnimator = arrow,
            countLabel = count,
            activeStyle = new ItemStyleSet(new(card, Color.White), new(badge, Color.White)),
            notActiveStyle = new ItemStyleSet(new(card, Dull), new(badge, Dull)),
        };
        return Ui.Node(
            "Powerup",
            UiBox.Middle(226, 240),
            button,
            new Button(button.ButtonCallback_OnPressed),
            card,
            Ui.Node("Picture", UiBox.Middle(214, 214, right: -19, up: 33), image),
            Ui.Node(
                "Count",
                UiBox.Middle(96, 96, right: 84, up: -79),
                badge,
                Looks.Text(count, UiBox.Fill(10, 14, 10, 10))
            ),
            arrow
        );
    }

    public void Init(PowerupsDB.PowerupDefinition definition, PowerupsPanel owner)
    {
        powerup = definition;
        panel = owner;
        PowerupPictures.Show(definition.type, picture);
        long owned = definition.ownedCount;
        (owned > 0 ? activeStyle : notActiveStyle).Apply();
        if (owned > 0)
        {
            VxUtil.ChangeText(countLabel, owned);
        }
        else
        {
            VxUtil.ChangeText(countLabel, "-");
        }

        VxUtil.Hide(arrowAnimator);
    }

    public void ShowArrow() => VxUtil.SetActive(arrowAnimator, powerup is { ownedCount: > 0 });

    public void ButtonCallback_OnPressed()
    {
        VxUtil.Hide(arrowAnimator);
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        panel?.gameScreen?.Callback_ShowActivatePowerup(this);
    }

    private static readonly Color Dull = Color.FromHex("#C4BCD4");

    /// <summary>Bobs above the card.</summary>
    private static SceneObject Arrow()
    {
        SceneObject picture = Looks.Icon("ui/arrow", UiBox.Fill());
        Animator bobbing = new()
        {
            States =
            [
                new("Bob", 0.7f, t => picture.LocalPosition = new Vector3(0, 0.22f * Curve.Bump.Evaluate(t), 0))
                {
                    Loops = true,
                },
            ],
        };
        return Ui.Node("Arrow", UiBox.Top(100, 100, down: -78), new Overlay { Layers = 5 }, bobbing, picture);
    }

    /// <summary>A look of a button: the colours of its pictures.</summary>
    public sealed record ItemStyleSet(params ItemStyle[] styleChanges)
    {
        public void Apply()
        {
            foreach (ItemStyle change in styleChanges)
            {
                VxUtil.SetColor(change.image, change.color);
            }
        }
    }

    public readonly record struct ItemStyle(Image image, Color color);
}
