using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The ring of a <see cref="DragPanel"/>. A tap on it means well: it doesn't cancel, as one beside it does.</summary>
public sealed class DragTarget : PointerTarget
{
    public Image image { get; } = new("ui/drag-target");

    internal DragPanel panel { get; set; } = null!;

    /// <summary>The token was let go at that point of the world.</summary>
    public void OnDrop(Vector3 point)
    {
        if (panel.IsTargetIn(point))
        {
            panel.OnPurchaseConfirmed();
        }
    }

    protected override void OnClick(PointerEvent pointer) => panel.OnButtonClick();
}
