namespace VxMatch3;

/// <summary>Lightning of a match's preview that the powerup being created may take over.</summary>
public sealed class BoltCollection
{
    public List<LightingBolt> bolts { get; } = [];

    /// <summary>The bolt belongs to whoever took it from now on.</summary>
    public void AddUsedBolt(LightingBolt? bolt)
    {
        if (bolt is not null)
        {
            bolts.Remove(bolt);
        }
    }

    public LightingBolt? GetBoltEndingOnSlot(Slot? slot)
    {
        foreach (LightingBolt bolt in bolts)
        {
            if (bolt.endSlotPosition == slot?.position)
            {
                return bolt;
            }
        }

        return null;
    }

    public void Clear() => DiscoBallAffector.RemoveFromGame(bolts);
}
