namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>What to play: a kind of effect, which of its variations, and in which frame (0 is the present one).</summary>
    public record struct PlayParameters
    {
        public SFXType soundType;
        public int variationIndex;
        public long frameNumber;
    }
}
