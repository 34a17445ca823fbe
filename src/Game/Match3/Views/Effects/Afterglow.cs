using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Lets the light of a preview go out softly: between two frames it would look cut off.</summary>
/// <param name="show">Draws the view with a share of its light.</param>
public sealed class Afterglow(Action<float> show) : Component, IReusable
{
    private const float Duration = 0.2f;

    private float left;

    /// <summary>Ends a view: it goes back to its pool when it is dark, at once if it wasn't seen.</summary>
    public static void End(SceneObject view)
    {
        if (view.ActiveInTree && view.Get<Afterglow>() is { } glow)
        {
            glow.left = Duration;
        }
        else
        {
            LentView.GiveBack(view);
        }
    }

    public void Forget()
    {
        left = 0;
        show(1);
    }

    protected override void Update()
    {
        if (left <= 0)
        {
            return;
        }

        left -= Host.Current.Clock.Delta;
        show(Math.Max(left / Duration, 0));
        if (left <= 0)
        {
            LentView.GiveBack(Object);
        }
    }
}
