namespace VxMatch3;

/// <summary>Protects a piece from hits, or its views from removal.</summary>
public sealed class SlotComponentLock
{
    public bool isDestroySuspended;
    public bool isRemoveFromGameDestroySuspended;
}
