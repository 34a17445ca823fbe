using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Turns its picture to show that the game is waiting. It also turns while the player looks at another window, since a
/// still picture would look as if the game hangs.
/// </summary>
public sealed class ImageSpiner : Component
{
    /// <summary>Degrees a second; negative turns clockwise.</summary>
    public float speed { get; init; } = -200;

    protected override void Update() => Object.LocalAngle += speed * Host.Current.Clock.Delta;
}
