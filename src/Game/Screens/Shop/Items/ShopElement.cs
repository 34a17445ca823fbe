using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>An offer or a button on a page of the shop, animated when the page opens and closes.</summary>
public abstract class ShopElement : Component
{
    private static readonly Curve Appear = new(new(0, 0, 3, 3), new(0.5f, 1), new(1, 1));
    private static readonly Curve Grow = new(new(0, 0.6f, 1.6f, 1.6f), new(0.6f, 1.04f), new(1, 1));
    private static readonly Curve Vanish = new(new(0, 1), new(1, 0));
    private static readonly Curve Shrink = new(new(0, 1), new(1, 0.7f, -0.6f, -0.6f));

    private CurrencyItemAnimation animationIn = null!;
    private CurrencyItemAnimation animationOut = null!;

    protected CanvasGroup fading { get; } = new();

    public void AnimateIn(float delay) => animationIn.Play(delay);

    /// <summary>Returns the closing animation, as a routine that the shop steps.</summary>
    public IEnumerator AnimateOut(float delay)
    {
        animationIn.Stop();
        return animationOut.DoPlay(delay);
    }

    /// <summary>
    /// Creates the element as a button. Animations scale its pictures, but not the area that takes presses.
    /// </summary>
    protected SceneObject Build(string name, UiBox box, Action pressed, params ReadOnlySpan<UiPart> parts)
    {
        SceneObject look = Ui.Node("Look", UiBox.Fill(), parts);
        animationIn = Animate(look, fading, seconds: 0.3f, Grow, Appear);
        animationOut = Animate(look, fading, seconds: 0.12f, Shrink, Vanish);
        return Ui.Node(name, box, this, fading, new Button(pressed), look);
    }

    protected static CurrencyItemAnimation Animate(
        SceneObject look,
        CanvasGroup fading,
        float seconds,
        Curve scale,
        Curve alpha
    ) =>
        look.Add(
            new CurrencyItemAnimation
            {
                targetTransform = look,
                canvasGroup = fading,
                duration = seconds,
                scaleCurve = scale,
                alphaCurve = alpha,
            }
        );
}
