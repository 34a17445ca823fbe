using System.Numerics;

namespace VxMatch3;

/// <summary>
/// Previews a disco ball: sends lightning to all cells of one colour at once. Unused: <see cref="CompositeAffector"/>
/// previews every gesture.
/// </summary>
public sealed partial class DiscoBallAffector : BoltAffector
{
    private readonly DistanceLight distanceLight = new();
    private readonly List<Slot> affectedSlots = [];
    private readonly Lock globalLock = new() { isSlotGravitySuspended = true, isChipGeneratorSuspended = true };
    private FlyingSaucerBehaviour? saucerBehaviour;
    private Vector3 origin;
    private float angle;

    private static Settings settings => Match3Settings.instance.discoBallAffectorSettings;

    public void Init(Slot startSlot, ItemColor itemColor)
    {
        Clear();
        Match3Game game = startSlot.game;
        origin = startSlot.localPositionOfCenter;
        affectedSlots.AddRange(game.SlotsInDiscoBallDestroy(itemColor, replaceWithBombs: false));
        globalLock.LockSlots(affectedSlots);
        distanceLight.fullIntensity = settings.lightIntensity;
        distanceLight.AddTo(affectedSlots);
        foreach (Slot slot in affectedSlots)
        {
            AddBolt(game.CreateLightingBoltPowerup(), startSlot, slot);
        }

        saucerBehaviour = game.CreateFlyingSaucer();
        saucerBehaviour?.ShowOver(startSlot, ChipType.Chip, itemColor);
    }

    public override void OnUpdate(PlayerInput.AffectorUpdateParams updateParams)
    {
        affectorDuration += frameTime;
        angle += frameTime * settings.angleSpeed;
        distanceLight.UpdateIntensity(affectorDuration, settings.timeToFullIntensity, settings.intensityCurve);
        foreach (Slot slot in affectedSlots)
        {
            CellShake.UnderDiscoBall(slot, origin, angle);
        }
    }

    public override void Clear()
    {
        base.Clear();
        globalLock.UnlockAll();
        distanceLight.FadeOut();
        affectedSlots.Clear();
        saucerBehaviour?.RemoveFromGame();
        saucerBehaviour = null;
    }
}
