using Corvella.Framework;

namespace VxMatch3;

/// <summary>Draws two powerups together before they mix.</summary>
public sealed class CombineChipAffectors : ChipAffectorBase
{
    private readonly List<LightingBolt> bolts = [];
    private PiecePull? pull;
    private float time;

    private Settings settings = new();

    public void Init(CompositeAffector.SwipedSlot swipedSlot, Match3Game game)
    {
        settings = game.settings.combineChipAffectorSettings;
        Slot slot = swipedSlot.slot;
        Slot mixSlot = swipedSlot.mixSlot!;

        // A disco ball stays where it is: its lightning sets out from there.
        bool isCallingOther = swipedSlot.chipType == ChipType.DiscoBall && mixSlot.chip?.chipType != ChipType.DiscoBall;
        pull = isCallingOther ? new PiecePull(mixSlot, slot) : new PiecePull(slot, mixSlot);

        if (game.CreateLightingBoltPowerup() is { } bolt)
        {
            bolt.Init(slot, mixSlot);
            bolts.Add(bolt);
        }
    }

    public override void Update()
    {
        time += frameTime;
        float t = Tween.Share(time, settings.durationToGetClose);
        pull?.Update(t, settings.normalizedClosePosition, settings.maxScale);
        foreach (LightingBolt bolt in bolts)
        {
            bolt.SetPositionFromSlots();
        }
    }

    public override void Clear()
    {
        base.Clear();
        RemoveBolts(bolts);
        pull?.Clear();
    }

    /// <summary>How two powerups close in.</summary>
    public sealed class Settings
    {
        /// <summary>Seconds of the pull.</summary>
        public float durationToGetClose { get; set; } = 0.2f;

        /// <summary>Size of the resting powerup at the end of the pull.</summary>
        public float maxScale { get; set; } = 1.2f;

        /// <summary>The part of the way that the dragged powerup comes.</summary>
        public float normalizedClosePosition { get; set; } = 0.5f;
    }
}
