using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>What the previews of a disco ball share: lightning to one cell after another, light, trembling and a saucer.</summary>
public abstract class DiscoPreview : ChipAffectorBase
{
    private readonly DistanceLight distanceLight = new();
    private readonly List<Slot> affectedSlots = [];
    private readonly List<BoltSlot> boltSlots = [];
    private FlyingSaucerBehaviour? saucerBehaviour;
    private TransformBehaviour? ballView;
    private PiecePull? pull;
    private float angle;
    private float time;

    protected Match3Game game { get; private set; } = null!;

    /// <summary>The cell of the disco ball.</summary>
    protected Slot originSlot { get; private set; } = null!;

    /// <summary>The cell of what it is swapped with, if anything.</summary>
    protected Slot? otherSlot { get; private set; }

    protected IReadOnlyList<BoltSlot> targets => boltSlots;

    protected static DiscoBallAffector.Settings settings => Match3Settings.instance.discoBallAffectorSettings;

    public override void Update()
    {
        angle += frameTime * settings.angleSpeed;
        distanceLight.intensityMult = settings.intensityCurve.At(
            Motion.Progress(time + frameTime, settings.timeToFullIntensity)
        );
        foreach (BoltSlot target in boltSlots)
        {
            bool isShown = time >= target.delay;
            target.bolt?.Object.SetActive(isShown);
            if (isShown)
            {
                float reached = Motion.Progress(time - target.delay, settings.outDuration);
                target.bolt?.SetEndPositionFromLerp(reached);
                OnTargetUpdate(target, reached >= 1);
                Shake(target.slot);
            }
        }

        time += frameTime;
        float pulled = Motion.Progress(time, settings.durationToGetClose);
        pull?.Update(pulled, settings.normalizedClosePosition, settings.maxScale);
    }

    public override void Clear()
    {
        base.Clear();
        foreach (Slot slot in affectedSlots)
        {
            slot.light?.RemoveLight(distanceLight);
            slot.light?.AddLight(distanceLight.currentIntensity);
        }

        foreach (BoltSlot target in boltSlots)
        {
            target.bolt?.RemoveFromGame();
            DiscoBallAffector.RemoveFromGame(target.neighbourBolts);
        }

        pull?.Clear();
        ballView?.ResetSortingLayerSettings();
        ballView = null;
        affectedSlots.Clear();
        boltSlots.Clear();
        saucerBehaviour?.RemoveFromGame();
        saucerBehaviour = null;
    }

    protected void Start(Match3Game game, Slot originSlot, Slot? otherSlot, List<Slot> targets)
    {
        this.game = game;
        this.originSlot = originSlot;
        this.otherSlot = otherSlot;
        ballView = originSlot.chip?.GetComponentBehaviour<TransformBehaviour>();
        ballView?.SaveSortingLayerSettings();
        ballView?.SetSortingLayer(BoardOrder.LiftedLayer, 0);
        globalLock.LockSlots(targets);
        affectedSlots.AddRange(targets);
        if (otherSlot is not null)
        {
            affectedSlots.Add(otherSlot);
            pull = new PiecePull(otherSlot, originSlot);
        }

        float delayStep = affectedSlots.Count > 0 ? settings.delayTime / affectedSlots.Count : 0;
        for (int i = 0; i < affectedSlots.Count; i++)
        {
            affectedSlots[i].light?.AddLight(distanceLight);
            boltSlots.Add(CreateTarget(affectedSlots[i], delayStep * i));
        }
    }

    protected void ShowSaucer(ChipType chipType, ItemColor itemColor)
    {
        saucerBehaviour = game.CreateFlyingSaucer();
        if (saucerBehaviour is not null)
        {
            saucerBehaviour.Init(chipType, itemColor);
            saucerBehaviour.Object.LocalPosition = originSlot.localPositionOfCenter;
            saucerBehaviour.Object.SetActive(true);
        }
    }

    /// <summary>A frame in which lightning is on its way to a cell, or has reached it.</summary>
    protected abstract void OnTargetUpdate(BoltSlot target, bool isReached);

    private BoltSlot CreateTarget(Slot slot, float delay)
    {
        LightingBolt? bolt = game.CreateLightingBoltPowerup();
        if (bolt is not null)
        {
            bolt.Init(originSlot, slot);
            bolt.SetEndPositionFromLerp(0);
        }

        return new BoltSlot(slot, bolt, delay);
    }

    private void Shake(Slot slot)
    {
        Vector3 way = (slot.localPositionOfCenter - originSlot.localPositionOfCenter) with { Z = 0 };
        Vector3 target = CellShake.Swing(way, angle, settings.phaseOffsetMult, settings.amplitude);
        float pull = Math.Clamp(settings.displacePull * frameTime, 0, 1);
        slot.offsetPosition = Vector3.Lerp(slot.prevOffsetPosition, target, pull);
        slot.prevOffsetPosition = slot.offsetPosition;
        slot.positionIntegrator.SetPosition(slot.offsetPosition);
        slot.offsetScale = Vector3.One;
    }

    /// <summary>A cell that lightning reaches out to.</summary>
    public sealed class BoltSlot(Slot slot, LightingBolt? bolt, float delay)
    {
        public Slot slot { get; } = slot;

        public LightingBolt? bolt { get; } = bolt;

        /// <summary>Seconds before its lightning starts.</summary>
        public float delay { get; } = delay;

        /// <summary>Lightning from here to obstacles beside the cell.</summary>
        public List<LightingBolt> neighbourBolts { get; } = [];

        /// <summary>The making of the powerup that takes the place of the piece here.</summary>
        public BoardAction? action { get; set; }
        public bool shouldReplace { get; set; }
        public bool isReplaced { get; set; }
    }

    /// <summary>The light of all picked cells, which grows with the preview.</summary>
    private sealed class DistanceLight : LightSlotComponent.PermanentLight
    {
        public float intensityMult { get; set; }

        public override float currentIntensity => intensityMult * settings.lightIntensity;
    }
}
