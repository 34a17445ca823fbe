using System.Numerics;
using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>The red mark on a button's corner. It bounces for a while whenever it comes, and then lets the window rest.</summary>
public sealed class AttentionMark : Component
{
    private const int Bounces = 6;
    private const float SecondsABounce = 0.6f;
    private const float Height = 22;

    private readonly UiBox picture = UiBox.Fill();
    private readonly FrameRoutine bouncing = new();

    /// <summary>Hangs one on a button, switched off.</summary>
    public static SceneObject On(SceneObject button)
    {
        AttentionMark mark = new();
        UiBox corner = UiBox.TopRight(84, 84, left: -28, down: -46);
        SceneObject made = Ui.Node("Mark", corner, mark, Looks.Icon("ui/attention", mark.picture));
        made.SetActive(false);
        made.SetParent(button);
        return made;
    }

    protected override void OnEnable() =>
        bouncing.Start(
            Tween.Over(
                Bounces * SecondsABounce,
                t => picture.AnchoredPosition = new Vector2(0, Height * Curve.Bump.Evaluate(t * Bounces % 1))
            )
        );

    protected override void Update() => bouncing.Step();
}
