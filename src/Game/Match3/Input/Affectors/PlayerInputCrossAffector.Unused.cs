using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Previews a cross of rockets: pieces on its arms move outwards, pieces beside the arms step aside. Unused:
/// <see cref="CompositeAffector"/> previews every gesture.
/// </summary>
public sealed class PlayerInputCrossAffector : PlayerInput.AffectorBase
{
    private readonly DistanceLight distanceLight = new();
    private readonly Lock globalLock = new() { isSlotGravitySuspended = true, isChipGeneratorSuspended = true };
    private readonly List<Slot> boardSlots = [];
    private Vector3 origin;
    private int radius;
    private float angle;

    private static Settings settings => Match3Settings.instance.playerInputCrossAffectorSettings;

    private static float frameTime => Host.Current.Clock.Delta;

    /// <param name="radius">Rows and columns on each side of the middle ones.</param>
    public void Init(Slot startSlot, int radius)
    {
        Clear();
        this.radius = radius;
        origin = startSlot.localPositionOfCenter;
        boardSlots.AddRange(startSlot.game.board.sortedSlotsUpdateList);
        List<Slot> cross = startSlot.game.GetCross(startSlot.position, radius);
        distanceLight.startPosition = startSlot.position;
        distanceLight.AddTo(cross);
        globalLock.LockSlots(settings.lockLine ? cross : null);
    }

    public override void OnUpdate(PlayerInput.AffectorUpdateParams updateParams)
    {
        affectorDuration += frameTime;
        angle += frameTime * settings.angleSpeed;
        distanceLight.UpdateIntensity(affectorDuration, settings.timeToFullIntensity, settings.intensityCurve);
        foreach (Slot slot in boardSlots)
        {
            Displace(slot, (slot.localPositionOfPiece - origin) with { Z = 0 });
        }
    }

    public override void Clear()
    {
        affectorDuration = 0;
        globalLock.UnlockAll();
        distanceLight.FadeOut();
        boardSlots.ForEach(static slot => slot.LeaveToSpring());
        boardSlots.Clear();
    }

    private void Displace(Slot slot, Vector3 offsetFromCentre)
    {
        float width = MathF.Abs(offsetFromCentre.X);
        float height = MathF.Abs(offsetFromCentre.Y);
        float distanceAlongArm = MathF.Max(width, height);
        // An arm reaches by the radius to both sides.
        float distanceFromMiddleLine = MathF.Min(width, height);
        float distanceFromArm = MathF.Max(distanceFromMiddleLine - radius, 0);

        // The pieces in the middle stay where they are.
        bool isCentre = offsetFromCentre.LengthSquared() < 1e-10f;
        if (isCentre || distanceAlongArm <= radius)
        {
            slot.ResetOffsetPosition();
            slot.offsetScale = Motion.FlatScale(isCentre ? settings.originScale : 1);
            return;
        }

        if (distanceFromArm >= settings.affectedOrtho)
        {
            return;
        }

        float push = settings.displaceRange.Lerp(settings.displaceCurve.At(0));
        if (distanceFromArm > 0)
        {
            StepAside(slot, offsetFromCentre, push * (1 - (distanceFromArm / settings.affectedOrtho)));
            return;
        }

        // A piece on an arm moves outwards and trembles.
        push += settings.amplitude * CellShake.Wave(distanceAlongArm * settings.phaseOffsetMult, angle);
        slot.EaseOffsetTowards(PlayerInput.AxisOf(offsetFromCentre) * push, settings.displacePull * frameTime);
        slot.offsetScale = Vector3.One;
    }

    /// <summary>Pushes a piece away from the arm beside it, and squeezes the piece.</summary>
    private static void StepAside(Slot slot, Vector3 offsetFromCentre, float push)
    {
        float pushed = MathF.Max(MathF.Abs(slot.prevOffsetPosition.X), MathF.Abs(slot.prevOffsetPosition.Y));
        float scaleAcross = settings.scaleRange.Lerp(1 - (2 * pushed));
        // A slight squeeze stretches the piece most.
        bool isSqueezed = scaleAcross != 1;
        float scaleAlong = isSqueezed ? 1 + (scaleAcross * settings.orthoScaleInfluence) : 1;
        Vector3 direction;
        if (MathF.Abs(offsetFromCentre.X) > MathF.Abs(offsetFromCentre.Y))
        {
            // Beside a horizontal arm.
            direction = new Vector3(0, MathF.Sign(offsetFromCentre.Y), 0);
            slot.offsetScale = new Vector3(scaleAlong, scaleAcross, 1);
        }
        else if (MathF.Abs(offsetFromCentre.X) < MathF.Abs(offsetFromCentre.Y))
        {
            // Beside a vertical arm.
            direction = new Vector3(MathF.Sign(offsetFromCentre.X), 0, 0);
            slot.offsetScale = new Vector3(scaleAcross, scaleAlong, 1);
        }
        else
        {
            // In the corner between two arms.
            direction = Vector3.Normalize(offsetFromCentre);
            slot.offsetScale = Motion.FlatScale(scaleAcross);
        }

        slot.EaseOffsetTowards(direction * push, settings.displacePull * frameTime);
    }

    /// <summary>How pieces make way for a cross.</summary>
    public sealed class Settings : PlayerInput.MoveFromLineAffector.Settings;

    /// <summary>The light of the cross, which is brightest in the middle.</summary>
    private sealed class DistanceLight : PreviewLight
    {
        public IntVector2 startPosition { get; set; }

        public override float GetCurrentIntensity(LightSlotComponent component)
        {
            if (component.slot is not { } slot || settings.maxLightDistance <= 0)
            {
                return 0;
            }

            int distance = IntVector2.RingDistance(slot.position, startPosition);
            float nearness = 1 - (distance / settings.maxLightDistance);
            return intensityMult * settings.lightIntensityRange.Lerp(nearness);
        }
    }
}
