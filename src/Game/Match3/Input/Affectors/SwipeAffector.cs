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

        /// <summary>How far the pieces of a match that makes a powerup are pulled together.</summary>
        public float pullOffset { get; set; }

        /// <summary>Whether pieces tremble and brighten only after the swapped pieces have arrived.</summary>
        public bool offsetTillMoveEnd { get; set; }

        /// <summary>Seconds in which a swiped piece glides to its new cell.</summary>
        public float moveDuration { get; set; } = 0.1f;
        public Curve? moveCurve { get; set; }
        public float brightness { get; set; } = 1;
        public float angleSpeed { get; set; } = 100;

        /// <summary>How much the swing shifts with the distance from the swapped piece.</summary>
        public float phaseOffsetMult { get; set; } = 1;
        public float amplitude { get; set; } = 0.05f;

        /// <summary>The shortest time of the preview of a plain match, in seconds.</summary>
        public float minAffectorDuration { get; set; } = 0.5f;

        /// <summary>Whether a swipe shows lightning only for matches that make a powerup.</summary>
        public bool ignoreBoltsWithoutPowerup { get; set; }

        /// <summary>
        /// Whether a swipe ends after <see cref="maxMaxAffectorDuration"/> seconds although the finger is still down.
        /// </summary>
        public bool hasMaxAffectorDuration { get; set; }
        public float maxMaxAffectorDuration { get; set; } = 0.1f;

        /// <summary>The shortest time of the preview of a match that makes a powerup, in seconds.</summary>
        public float minAffectorDurationPowerup { get; set; } = 0.5f;

        /// <summary>The shortest time of the preview of a mix of two powerups, in seconds.</summary>
        public float minAffectorDurationMix { get; set; } = 0.5f;

        /// <summary>
        /// Size of the pieces of a match that counts for a goal, under a <see cref="SwipeAffector"/>.
        /// </summary>
        public float activeGoalUpScale { get; set; } = 1.4f;

        /// <summary>Light of a match's cells under a <see cref="SwipeAffector"/>.</summary>
        public float lightIntensity { get; set; }

        /// <summary>How far a <see cref="SwipeAffector"/> pushes the cells beside a match when it bursts.</summary>
        public float shockWaveOffset { get; set; } = 0.1f;

        /// <summary>Whether matches that form by themselves show lightning, as swiped ones do.</summary>
        public bool autoMatchesProduceLighting { get; set; }

        /// <summary>
        /// Whether matches that form by themselves are shown for at least <see cref="autoMatchDuration"/> seconds.
        /// </summary>
        public bool useAutoMatchDuration { get; set; }
        public float autoMatchDuration { get; set; } = 0.5f;
    }
}
