using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Turns its picture for as long as something is waited for.</summary>
public sealed class ImageSpiner : Component
{
    private float time;

    /// <summary>Degrees a second, against the clock.</summary>
    public float speed { get; init; } = -200;

    protected override void Update() =>
        Object.LocalAngle = speed * (time = Host.Current.NextInRound(time, Math.Abs(360 / speed)));
}
