using Corvella.Engine;

namespace VxMatch3;

public sealed partial class SwipeAffector
{
    /// <summary>The tuning of every preview of a match.</summary>
    public sealed class Settings
    {
        /// <summary>Size of the pieces of a match.</summary>
        public float upScale { get; set; } = 1.2f;

        /// <summary>Size of the pieces of a match that makes a powerup.</summary>
        public float createPowerupScale { get; set; } = 1;

        /// <summary>How far those pieces are drawn together.</summary>
        public float pullOffset { get; set; }

        /// <summary>Pieces tremble and brighten only once the swiped ones have arrived.</summary>
        public bool offsetTillMoveEnd { get; set; }

        /// <summary>Seconds in which a swiped piece glides to its new cell.</summary>
        public float moveDuration { get; set; } = 0.1f;
        public Curve? moveCurve { get; set; }
        public float brightness { get; set; } = 1;
        public float angleSpeed { get; set; } = 100;

        /// <summary>How much later cells farther away swing.</summary>
        public float phaseOffsetMult { get; set; } = 1;
        public float amplitude { get; set; } = 0.05f;

        /// <summary>Seconds that the preview of a plain match runs at least.</summary>
        public float minAffectorDuration { get; set; } = 0.5f;
        public bool ignoreBoltsWithoutPowerup { get; set; }

        /// <summary>A swipe ends by itself after <see cref="maxMaxAffectorDuration"/>, without lifting the finger.</summary>
        public bool hasMaxAffectorDuration { get; set; }
        public float maxMaxAffectorDuration { get; set; } = 0.1f;

        /// <summary>Seconds at least for a match that makes a powerup.</summary>
        public float minAffectorDurationPowerup { get; set; } = 0.5f;

        /// <summary>Seconds at least for a mix of two powerups.</summary>
        public float minAffectorDurationMix { get; set; } = 0.5f;

        /// <summary>Size of the pieces of a match that counts for a goal, under a <see cref="SwipeAffector"/>.</summary>
        public float activeGoalUpScale { get; set; } = 1.4f;

        /// <summary>Light of a match's cells under a <see cref="SwipeAffector"/>.</summary>
        public float lightIntensity { get; set; }

        /// <summary>How far a <see cref="SwipeAffector"/> pushes the cells beside a match when it bursts.</summary>
        public float shockWaveOffset { get; set; } = 0.1f;

        /// <summary>Matches that form by themselves are shown like swiped ones.</summary>
        public bool autoMatchesProduceLighting { get; set; }

        /// <summary>Matches that form by themselves are shown for at least <see cref="autoMatchDuration"/>.</summary>
        public bool useAutoMatchDuration { get; set; }
        public float autoMatchDuration { get; set; } = 0.5f;
    }
}
