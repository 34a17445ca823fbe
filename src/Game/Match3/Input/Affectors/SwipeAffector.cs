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

        /// <summary>Seconds in which a swapped piece glides to its new cell.</summary>
        public float moveDuration { get; set; } = 0.1f;
        public Curve? moveCurve { get; set; }
        public float brightness { get; set; } = 1;
        public float angleSpeed { get; set; } = 100;

        /// <summary>How much the phase of the trembling changes with the distance from the lightning's start.</summary>
        public float phaseOffsetMult { get; set; } = 1;
        public float amplitude { get; set; } = 0.05f;

        /// <summary>The shortest preview of a plain match, in seconds.</summary>
        public float minAffectorDuration { get; set; } = 0.5f;

        /// <summary>Whether a swipe shows lightning only for matches that make a powerup.</summary>
        public bool ignoreBoltsWithoutPowerup { get; set; }

        /// <summary>Whether <see cref="maxMaxAffectorDuration"/> ends a swipe although the finger is down.</summary>
        public bool hasMaxAffectorDuration { get; set; }
        public float maxMaxAffectorDuration { get; set; } = 0.1f;

        /// <summary>The shortest preview of a match that makes a powerup, in seconds.</summary>
        public float minAffectorDurationPowerup { get; set; } = 0.5f;

        /// <summary>The shortest preview of a mix of two powerups, in seconds.</summary>
        public float minAffectorDurationMix { get; set; } = 0.5f;

        /// <summary>Unused: the size of the pieces of a match that counts for a goal.</summary>
        public float activeGoalUpScale { get; set; } = 1.4f;

        /// <summary>Unused: the light of the cells of a match.</summary>
        public float lightIntensity { get; set; }

        /// <summary>Unused: how far the end of a match pushes the cells beside it.</summary>
        public float shockWaveOffset { get; set; } = 0.1f;

        /// <summary>Whether matches without a swipe also show lightning.</summary>
        public bool autoMatchesProduceLighting { get; set; }

        /// <summary>
        /// Whether <see cref="autoMatchDuration"/> is the shortest preview of a match without a swipe.
        /// </summary>
        public bool useAutoMatchDuration { get; set; }
        public float autoMatchDuration { get; set; } = 0.5f;
    }
}
