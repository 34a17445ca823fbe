using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public partial class FlyRocketPieceAction
{
    /// <summary>Where half a rocket starts, and which way it flies.</summary>
    public struct Params
    {
        public Match3Game game;

        /// <summary>The cell that the piece starts from.</summary>
        public IntVector2 position;
        public IntVector2 direction;

        /// <summary>Whether everything on the path is locked in its place until the piece has passed.</summary>
        public bool prelock;

        /// <summary>Whether the whole flight happens in one frame.</summary>
        public bool isInstant;

        /// <summary>Whether the start cell is left to the other piece of the rocket.</summary>
        public bool ignoreOriginSlot;

        /// <summary>Whether the view stretches with its speed.</summary>
        public bool canUseScale;
        public bool isHavingCarpet;

        /// <summary>Lightning drawn by the drag preview.</summary>
        public Match3Game.InputAffectorExport? affectorExport;
    }

    /// <summary>The speed, size and light of half a rocket.</summary>
    public sealed class Settings
    {
        /// <summary>Speed from start to full, in board units a second.</summary>
        public FloatRange speedRange { get; set; }

        /// <summary>The seconds of the flight between which the piece gains speed.</summary>
        public FloatRange accelerationTime { get; set; }
        public Curve? velocityChangeCurve { get; set; }
        public float timeScale { get; set; } = 1;

        /// <summary>Light of a cell that is hit, from the start cell outwards.</summary>
        public FloatRange lightIntensityRange { get; set; } = new(1.5f, 0.75f);
        public float maxLightDistance { get; set; } = 6;
        public float lightDuration { get; set; } = 1;
        public Vector3 scale { get; set; } = Vector3.One;
        public Vector3 scaleMin { get; set; } = Vector3.One;
        public Vector3 scaleMax { get; set; } = Vector3.One;

        /// <summary>The piece starts this far from the centre of its cell.</summary>
        public float initialDisplace { get; set; }

        /// <summary>Seconds before the flight.</summary>
        public float initialDelay { get; set; }

        /// <summary>Seconds that nothing falls into a cell that was hit.</summary>
        public float additionalTimeToKeepLock { get; set; }
        public float keepParticlesFor { get; set; } = 2;

        /// <summary>The number of cells beyond the board at which the flight ends.</summary>
        public int slotsOutside { get; set; } = 5;

        /// <summary>How far the two cells beside a hit cell are pushed.</summary>
        public float shockWaveOffset { get; set; } = 0.02f;

        /// <summary>Seconds by which cells are hit before the piece reaches them.</summary>
        public float timeAheadDestroy { get; set; }

        /// <summary>Whether lightning is drawn to the last cell of the path.</summary>
        public bool putBoltOnLastSlot { get; set; }

        /// <summary>Seconds that the piece waits after it has drawn lightning.</summary>
        public float boltDelay { get; set; }

        /// <summary>Whether lightning stays where it was drawn until the flight is over.</summary>
        public bool keepBaltsDistance { get; set; }
        public float minBoltDuration { get; set; }
        public bool useCameraShake { get; set; }
        public GeneralSettings.CameraShakeSettings cameraShake { get; set; } = new();
    }
}
