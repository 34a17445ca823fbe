using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>The star of a won level. It sways until the player taps, then spins and flies to the counter.</summary>
public sealed class WinScreenStar : Component
{
    private readonly Animator swaying;

    private WinScreenStar() => swaying = new Animator { States = [new("Sway", Duration: 2.6f, Sway) { Loops = true }] };

    public static WinScreenStar Create()
    {
        WinScreenStar star = new();

        // Sets star.Object.
        _ = Ui.Node(
            "Star",
            UiBox.Middle(720, 720),
            star,
            star.swaying,
            new Image("ui/star-happy") { HasShadow = true }
        );
        return star;
    }

    public void Show()
    {
        VxUtil.Show(this);
        Object.Scaled(1).Turned(0).LocalPosition = Vector3.Zero;
        swaying.Enabled = true;
    }

    public IEnumerator DoMoveTo(SceneObject target, CurrencyDisplay? counter)
    {
        swaying.Enabled = false;
        WinScreen.Settings settings = WinScreen.settings;
        Vector3 start = Object.WorldPosition;
        yield return Tween.Over(
            settings.starTravelDuration,
            t =>
            {
                Object.WorldPosition = Vector3.Lerp(start, target.WorldPosition, t);
                Object.Scaled(float.Lerp(1, settings.starEndScale, t)).Turned(t * settings.starRotationAngle);
            }
        );
        VxUtil.Hide(this);
        if (counter is { IsRunning: true })
        {
            counter.ShowShineParticle();
        }

        VxSoundSystem.Play(VxSoundSystem.SFXType.RecieveStar);
    }

    private void Sway(float t)
    {
        float degrees = 3 * MathF.Sin(t * MathF.Tau);
        float scale = 1 + (0.02f * MathF.Sin(2 * t * MathF.Tau));
        Object.Turned(degrees).Scaled(scale);
    }
}
