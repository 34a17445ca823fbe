namespace VxMatch3;

/// <summary>Whether a destruction next door concerns the obstacles of a cell.</summary>
internal static class NeighbourHits
{
    /// <summary>A powerup's blast breaks only what it covers, unless it says otherwise.</summary>
    public static bool IsSparingNeighbours(this SlotDestroyParams destroyParams) =>
        destroyParams is { isHitByBomb: true, isBombAllowingNeighbourDestroy: false };
}
