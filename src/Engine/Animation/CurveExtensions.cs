namespace Corvella.Engine;

/// <summary>Reading curves that may be missing.</summary>
public static class CurveExtensions
{
    /// <summary>The curve's value, or the time itself where no curve was authored.</summary>
    public static float At(this Curve? curve, float time) => curve?.Evaluate(time) ?? time;
}
