namespace VxMatch3;

/// <summary>Lightning of a match's preview that the powerup being created may take over.</summary>
public sealed class BoltCollection
{
    public List<LightingBolt> bolts { get; } = [];

    /// <summary>Takes a bolt out of the collection, so that <see cref="Clear"/> leaves it to its new owner.</summary>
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
