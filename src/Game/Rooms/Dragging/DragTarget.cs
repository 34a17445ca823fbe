using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// The ring of a <see cref="DragPanel"/>. A tap on the ring has the same effect as a tap on the token.
/// </summary>
public sealed class DragTarget : PointerTarget
{
    public Image image { get; } = new("ui/drag-target");

    internal DragPanel panel { get; set; } = null!;

    /// <summary>Confirms the purchase if the token was dropped on the ring.</summary>
    public void OnDrop(Vector3 point)
    {
        if (panel.IsTargetIn(point))
        {
            panel.OnPurchaseConfirmed();
        }
    }

    protected override void OnClick(PointerEvent pointer) => panel.OnButtonClick();
}
