namespace Corvella.Engine;

/// <summary>The curves behind the kinds of <see cref="Ease"/>.</summary>
public static class EaseExtensions
{
    /// <summary>Returns how much of the change is done when the share t of its time has passed.</summary>
    public static float At(this Ease ease, float t) =>
        ease switch
        {
            Ease.Out => t * (2 - t),
            Ease.In => t * t,
            _ => t * t * (3 - (2 * t)),
        };
}
