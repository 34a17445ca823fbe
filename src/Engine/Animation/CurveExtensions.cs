namespace Corvella.Engine;

/// <summary>Reads curves that may be null.</summary>
public static class CurveExtensions
{
    /// <summary>Returns the curve's value, or the time itself if the curve is null.</summary>
    public static float At(this Curve? curve, float time) => curve?.Evaluate(time) ?? time;
}
