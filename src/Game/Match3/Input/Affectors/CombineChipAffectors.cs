namespace VxMatch3;

/// <summary>Draws two powerups together before they mix.</summary>
public sealed class CombineChipAffectors : ChipAffectorBase
{
    private readonly List<LightingBolt> bolts = [];
    private PiecePull pull = null!;
    private float time;

    private static Settings settings => Match3Settings.instance.combineChipAffectorSettings;

    public void Init(CompositeAffector.SwipedSlot swipedSlot, Match3Game game)
    {
        Slot slot = swipedSlot.slot;
        Slot mixSlot = swipedSlot.mixSlot!;
        pull = new PiecePull(slot, mixSlot);
        if (game.CreateLightingBoltPowerup() is { } bolt)
        {
            bolt.Init(slot, mixSlot);
            bolts.Add(bolt);
        }
    }

    public override void Update()
    {
        time += frameTime;
        float t = Motion.Progress(time, settings.durationToGetClose);
        pull.Update(t, settings.normalizedClosePosition, settings.maxScale);
        foreach (LightingBolt bolt in bolts)
        {
            bolt.SetPositionFromSlots();
        }
    }

    public override void Clear()
    {
        base.Clear();
        RemoveBolts(bolts);
        pull.Clear();
    }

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
