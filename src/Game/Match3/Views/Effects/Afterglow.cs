using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Fades out the light of a preview that ends.</summary>
/// <param name="show">Draws the view with a brightness between 0 and 1.</param>
public sealed class Afterglow(Action<float> show) : Component, IReusable
{
    private const float Duration = 0.2f;

    private float secondsLeft;

    /// <summary>Fades a view out, then returns it to its pool. A hidden view is returned at once.</summary>
    public static void End(SceneObject view)
    {
        if (view.ActiveInTree && view.Get<Afterglow>() is { } glow)
        {
            glow.secondsLeft = Duration;
        }
        else
        {
            PooledView.Return(view);
        }
    }

    public void ResetState()
    {
        secondsLeft = 0;
        show(1);
    }

    protected override void Update()
    {
        if (secondsLeft <= 0)
        {
            return;
        }

        secondsLeft -= Host.Current.Clock.Delta;
        show(Math.Max(secondsLeft / Duration, 0));
        if (secondsLeft <= 0)
        {
            PooledView.Return(Object);
        }
    }
}
