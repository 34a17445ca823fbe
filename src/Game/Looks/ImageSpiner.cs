using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Turns its picture for as long as something is waited for, also while another window has the player's attention: a sign
/// of waiting that stands still says that the game hangs.
/// </summary>
public sealed class ImageSpiner : Component
{
    /// <summary>Degrees a second, against the clock.</summary>
    public float speed { get; init; } = -200;

    protected override void Update() => Object.LocalAngle += speed * Host.Current.Clock.Delta;
}
