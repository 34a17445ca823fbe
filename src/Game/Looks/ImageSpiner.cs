using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Turns a picture to show that the game is waiting. It turns even while the player uses another window, because a
/// still picture would look as if the game hangs.
/// </summary>
public sealed class ImageSpiner : Component
{
    /// <summary>Degrees per second. Negative is clockwise.</summary>
    public float speed { get; init; } = -200;

    protected override void Update() => Object.LocalAngle += speed * Host.Current.Clock.Delta;
}
