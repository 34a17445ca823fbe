namespace Corvella.Engine;

/// <summary>A point that a curve passes through, with its slope on either side.</summary>
public readonly record struct CurveKey(float Time, float Value, float SlopeIn = 0, float SlopeOut = 0);
