using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Flies a dug-out element to its goal.</summary>
public sealed partial class CollectBurriedElementAction : CollectAction
{
    private CollectGoalParams collectParams;
    private SceneObject? travelParticles;
    private float tiltAfterGrowing;

    private Settings settings => collectParams.game.settings.collectBurriedEelementSettings;

    protected override float timeToLockSlot => settings.timeToLockSlot;

    public void Init(CollectGoalParams collectParams)
    {
        this.collectParams = collectParams;
        LockSlot(collectParams.slotToLock);
    }

    protected override IEnumerator Animate()
    {
        TransformBehaviour? view = collectParams.transformBehaviour;
        collectParams.game.Play(VxSoundSystem.SFXType.CollectGoalStart);
        ShowBreak(view);
        bool isScalePartEnabled = settings.scaleUpDuration >= 0;
        if (isScalePartEnabled)
        {
            yield return ScalePart(view);
        }

        view?.SetSortingLayer(settings.sortingLayerFly);
        yield return settings.useJump ? TravelJumpPart(view) : TravelPart(view);
        collectParams.RemoveFromGame();
        collectParams.game.OnPickupGoal(new GoalCollectParams(collectParams.goal, collectParams.destroyParams));
        globalLock.UnlockAll();
        StopTrail();
        yield return Wait(settings.additionalParticlesDuration);
        travelParticles?.Destroy();
    }

    private void ShowBreak(TransformBehaviour? view)
    {
        if (view is null)
        {
            return;
        }

        view.Object.Get<BurriedElementBehaviour>()?.peek?.SetActive(false);
        view.SetSortingLayer(settings.sortingLayer);
        view.SetAlpha(1);
        Match3Particles? particles = collectParams.game.particles;
        particles?.CreateParticles(view.localPosition, Match3Particles.PositionType.BurriedElementBreak);
        travelParticles = particles?.CreateParticles(
            view.localPosition,
            Match3Particles.PositionType.BurriedElementTravelParticle
        );
    }

    private void StopTrail()
    {
        List<ParticleSystem> trail = travelParticles?.Get<Match3ParticleSystem>()?.GetAllParticleSystems() ?? [];
        foreach (ParticleSystem particles in trail)
        {
            particles.IsEmitting = false;
        }
    }

    private IEnumerator ScalePart(TransformBehaviour? view)
    {
        Quaternion startRotation = collectParams.localRotation;
        Vector3 startScale = view?.localScale ?? Vector3.One;
        float randomScale = AnimRandom.Range(settings.scaleUpScale, settings.scaleUpScalEndRange);
        Vector3 endScale = Motion.FlatScale(randomScale);
        Vector3 start = view?.localPosition ?? Vector3.Zero;
        Vector3 explosion = collectParams.game.LocalPositionOfCenter(collectParams.explosionCentre);
        Vector3 offset = settings.distance * Motion.Direction(explosion, start);
        tiltAfterGrowing = AnimRandom.Range(settings.scaleUpAngle, settings.scaleUpAngleRangeEnd);
        if (settings.useColor)
        {
            view?.SetColor(settings.color);
            view?.SetBrightness(settings.brightness);
        }

        return Play(settings.scaleUpDuration, Grow);

        void Grow(float t)
        {
            float grown = settings.scaleUpCurve.At(t);
            view?.localScale = Vector3.Lerp(startScale, endScale, grown);
            view?.localRotationOffset = Motion.Turn(Math.Clamp(grown, 0, 1) * tiltAfterGrowing);
            view?.localPosition = start + (offset * settings.bombCurve.At(grown));

            // An element on its side turns upright.
            float upright = settings.rotationCurve.At(grown);
            collectParams.localRotation = Quaternion.Slerp(startRotation, Quaternion.Identity, upright);
        }
    }

    private IEnumerator TravelPart(TransformBehaviour? view)
    {
        Vector3 start = view?.localPosition ?? Vector3.Zero;
        Vector3 startScale = view?.localScale ?? Vector3.One;
        Vector3 target = collectParams.game.GoalPosition(collectParams.goal) with { Z = 0 };
        return Play(TravelDuration(start, target), Fly);

        void Fly(float t)
        {
            float travelled = settings.travelCurve.At(t);
            Vector3 position = Vector3.Lerp(start, target, travelled);
            if (settings.ortoDistance != 0)
            {
                position.Y += settings.ortoCurve.At(t) * settings.ortoDistance;
            }

            float scale = settings.useTravelScaleCurve ? settings.travelScaleCurve.At(t) : 1;
            float tilt = float.Lerp(tiltAfterGrowing, settings.rotationAngle, Math.Clamp(travelled, 0, 1));
            SetTransform(view, position, startScale * scale, tilt);
        }
    }

    /// <summary>Jumps aside, then flies to the goal, all on one smooth curve.</summary>
    private IEnumerator TravelJumpPart(TransformBehaviour? view)
    {
        Vector3 start = view?.localPosition ?? Vector3.Zero;
        Vector3 startScale = view?.localScale ?? Vector3.One;
        Vector3 landing = (start + settings.jumpOffset) with { Z = 0 };
        Vector3 target = collectParams.game.GoalPosition(collectParams.goal) with { Z = 0 };
        Vector3 landingScale = new(settings.jumpScale1);
        Vector3 endScale = new(settings.jumpScale2);
        float spin = settings.scaleUpAngle; // Not the random tiltAfterGrowing.
        yield return Play(settings.jumpDuration, Jump);
        yield return Play(TravelDuration(landing, target), Fly);

        void Jump(float t)
        {
            spin += settings.angleSpeed * deltaTime;
            Vector3 scale = Vector3.Lerp(startScale, landingScale, settings.jumpScale1Curve.At(t));
            float travelled = settings.jumpTravelCurve.At(t);
            Vector3 position = Vector3Ex.CatmullRomLerp(start, start, landing, target, travelled);
            SetTransform(view, position, scale, spin);
        }

        void Fly(float t)
        {
            spin += settings.angleSpeed * deltaTime;
            Vector3 scale = Vector3.Lerp(landingScale, endScale, settings.jumpScale2Curve.At(t));
            float travelled = settings.travelCurve.At(t);
            Vector3 position = Vector3Ex.CatmullRomLerp(start, landing, target, target, travelled);
            SetTransform(view, position, scale, spin);
        }
    }

    private void SetTransform(TransformBehaviour? view, Vector3 position, Vector3 scale, float tilt)
    {
        view?.localPosition = position;
        view?.localScale = scale;
        view?.localRotationOffset = Motion.Turn(tilt);
        travelParticles?.LocalPosition = position;
    }

    private float TravelDuration(Vector3 start, Vector3 end)
    {
        if (settings.travelSpeed <= 0)
        {
            return settings.travelDuration;
        }

        float duration = Math.Max(Vector3.Distance(start, end) / settings.travelSpeed, settings.minTime);
        return Math.Min(duration, settings.maxTime);
    }
}
