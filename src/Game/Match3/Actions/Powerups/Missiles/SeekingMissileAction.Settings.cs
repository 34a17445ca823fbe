using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public partial class SeekingMissileAction
{
    /// <summary>Where a missile starts, and what it carries.</summary>
    public sealed class Parameters
    {
        /// <summary>Whether the missile carries another powerup, which goes off where the missile lands.</summary>
        public bool hasOtherChip { get; set; }
        public ChipType otherChipType { get; set; }
        public required Match3Game game { get; set; }

        /// <summary>The cell that the missile takes off from.</summary>
        public required Slot startSlot { get; set; }
        public bool isHavingCarpet { get; set; }

        /// <summary>Whether a small blast goes off where the missile takes off.</summary>
        public bool doCrossExplosion { get; set; }

        public IntVector2 startPosition => startSlot.position;
    }

    /// <summary>The turns, height and speed of a missile's flight.</summary>
    public sealed class Settings
    {
        /// <summary>Radius of the first turn, in widths of a cell.</summary>
        public float bigRadiusNormalized { get; set; }

        /// <summary>Radius of the second turn as a part of the first.</summary>
        public float radiusRatio { get; set; }

        /// <summary>Size of the missile from the ground to its greatest height.</summary>
        public FloatRange altutudeScale { get; set; } = new(1, 1.5f);
        public float maxAltitude { get; set; } = 1;
        public float timeToMaxAltitude { get; set; } = 0.25f;
        public float keepParticlesFor { get; set; } = 2;

        /// <summary>The part of a full turn flown on the big circle.</summary>
        public FloatRange bigExitDistanceRange { get; set; }

        /// <summary>The part of a full turn that should be flown on the small circle.</summary>
        public FloatRange smallExitDistanceRange { get; set; }
        public CurveParameters bigCircleAccelerationCurve { get; set; } = new();
        public CurveParameters smallCircleAccelerationCurve { get; set; } = new();
        public CurveParameters lineAccelerationCurve { get; set; } = new();
        public bool overrideStartPosition { get; set; }
        public Vector3 startPosition { get; set; }
        public bool overrideEndPosition { get; set; }
        public Vector3 endPosition { get; set; }
        public bool overrideBigAngle { get; set; }
        public int bigAngle { get; set; }
        public bool overrideT { get; set; }

        /// <summary>
        /// From 0, the shortest turn on the big circle, to 1, the shortest on the small one. Random if not overridden.
        /// </summary>
        public float t { get; set; }

        /// <summary>Light of the target cell while the missile is on its way.</summary>
        public IntensityChange lightIntensityChange { get; set; }
        public float hitLightIntensity { get; set; }

        /// <summary>How far the cells around the target are pushed.</summary>
        public float shockWaveOffset { get; set; } = 0.2f;

        /// <summary>How far the cells in the next ring are pushed.</summary>
        public float shockWaveOffsetR1 { get; set; } = 0.1f;
        public bool useCameraShakeOnLand { get; set; }
        public GeneralSettings.CameraShakeSettings cameraShake { get; set; } = new();
        public bool useCameraShakeOnTakeOff { get; set; }
        public GeneralSettings.CameraShakeSettings takeOffCameraShake { get; set; } = new();

        /// <summary>The speed that the missile gains in each step of a phase.</summary>
        public sealed class CurveParameters
        {
            public Curve? curve { get; set; }
            public FloatRange range { get; set; }
            public float duration { get; set; }

            public float Evaluate(float time) => range.Lerp(curve.At(Tween.Share(time, duration)));
        }
    }
}
