using Corvella.Engine;

namespace VxMatch3;

public partial class CreatePowerupAction
{
    /// <summary>The powerup to make, and where.</summary>
    public struct CreateParams
    {
        public Match3Game game;
        public IntVector2 positionWherePowerupWillBeCreated;
        public ChipType powerupToCreate;

        /// <summary>Coins that the new powerup carries.</summary>
        public int addCoins;
    }

    /// <summary>How the pieces of a match come together, and their powerup appears.</summary>
    public sealed class Settings
    {
        /// <summary>Whether every piece of the match bursts when it leaves its cell.</summary>
        public bool useParticles { get; set; }
        public float chipStartScale { get; set; }
        public float chipEndScale { get; set; }
        public float chipStartAlpha { get; set; }
        public float chipEndAlpha { get; set; }

        /// <summary>Seconds of each piece's flight to the powerup.</summary>
        public float durationForChip { get; set; }
        public Curve? positionCurve { get; set; }
        public float lightIntensity { get; set; } = 0.4f;
        public float lightDuration { get; set; } = 1;

        /// <summary>Seconds after which the next piece starts to fly on to its goal.</summary>
        public float goalDelay { get; set; } = 0.1f;
        public bool skipScale { get; set; }

        /// <summary>Seconds before the powerup appears.</summary>
        public float delayForPowerup { get; set; }

        /// <summary>Seconds in which the powerup reaches its size.</summary>
        public float durationForPowerup { get; set; }
        public Curve? powerupCurve { get; set; }
        public float startScale { get; set; } = 2;
        public float startAlpha { get; set; } = 0.5f;
        public int lightRadius { get; set; } = 1;
        public float powerupLigtIntensity { get; set; } = 1;

        /// <summary>Seconds that the powerup stays locked after it has reached its size.</summary>
        public float additionalKeepLock { get; set; } = 0.3f;

        /// <summary>Seconds that nothing falls into the emptied cells.</summary>
        public float holdGravityDuration { get; set; } = 0.4f;
    }
}
