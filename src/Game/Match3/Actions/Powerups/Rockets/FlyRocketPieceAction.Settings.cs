using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public partial class FlyRocketPieceAction
{
    /// <summary>The start and direction of a rocket half.</summary>
    public struct Params
    {
        public Match3Game game;
        public IntVector2 position;
        public IntVector2 direction;

        /// <summary>Whether the cells on the path are locked until they are hit.</summary>
        public bool prelock;

        /// <summary>Whether the whole flight happens in one frame.</summary>
        public bool isInstant;

        /// <summary>Whether the other half of the rocket hits the start cell.</summary>
        public bool ignoreOriginSlot;

        /// <summary>Whether the scale of the view depends on the speed.</summary>
        public bool canUseScale;
        public bool isHavingCarpet;

        /// <summary>The lightning of the preview.</summary>
        public Match3Game.InputAffectorExport? affectorExport;
    }

    /// <summary>The speed, size and light of a rocket half.</summary>
    public sealed class Settings
    {
        /// <summary>Speed at the start and full speed, in board units a second.</summary>
        public FloatRange speedRange { get; set; }

        /// <summary>When the speed begins to rise and when it is full, in seconds of flight.</summary>
        public FloatRange accelerationTime { get; set; }
        public Curve? velocityChangeCurve { get; set; }
        public float timeScale { get; set; } = 1;

        /// <summary>Light of a hit cell, from the start to <see cref="maxLightDistance"/>.</summary>
        public FloatRange lightIntensityRange { get; set; } = new(1.5f, 0.75f);
        public float maxLightDistance { get; set; } = 6;
        public float lightDuration { get; set; } = 1;
        public Vector3 scale { get; set; } = Vector3.One;
        public Vector3 scaleMin { get; set; } = Vector3.One;
        public Vector3 scaleMax { get; set; } = Vector3.One;

        /// <summary>Distance from the cell's centre to the start of the flight.</summary>
        public float initialDisplace { get; set; }
        public float initialDelay { get; set; }

        /// <summary>Seconds before something can fall into a hit cell.</summary>
        public float additionalTimeToKeepLock { get; set; }
        public float keepParticlesFor { get; set; } = 2;

        /// <summary>The number of cells beyond the board at which the flight ends.</summary>
        public int slotsOutside { get; set; } = 5;

        /// <summary>How far the two cells beside a hit cell are pushed.</summary>
        public float shockWaveOffset { get; set; } = 0.02f;

        /// <summary>Seconds from the hit on a cell to the arrival of the rocket half.</summary>
        public float timeAheadDestroy { get; set; }

        /// <summary>Whether there is always a bolt to the last cell.</summary>
        public bool putBoltOnLastSlot { get; set; }

        /// <summary>Seconds from the creation of a bolt to the flight.</summary>
        public float boltDelay { get; set; }

        /// <summary>Whether the bolts don't change during the flight.</summary>
        public bool keepBaltsDistance { get; set; }
        public float minBoltDuration { get; set; }
        public bool useCameraShake { get; set; }
        public GeneralSettings.CameraShakeSettings cameraShake { get; set; } = new();
    }
}
