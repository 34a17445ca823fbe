namespace VxMatch3;

/// <summary>Protects one piece, wherever it stands, from being destroyed or from losing its views.</summary>
public sealed class SlotComponentLock
{
    public bool isDestroySuspended;
    public bool isRemoveFromGameDestroySuspended;
}
