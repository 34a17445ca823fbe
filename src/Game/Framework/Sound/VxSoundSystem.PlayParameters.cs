namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>A sound effect to play. Effects of the same type and frame number are played once.</summary>
    public record struct PlayParameters
    {
        public SFXType soundType;
        public int variationIndex;

        /// <summary>The frame that starts the effect. 0 means the current frame.</summary>
        public long frameNumber;
    }
}
