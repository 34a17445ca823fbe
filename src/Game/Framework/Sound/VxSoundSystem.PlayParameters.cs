namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>
    /// What to play now: a kind of effect, and which of its variations. A kind is played once for each frame number; 0
    /// stands for the present frame.
    /// </summary>
    public record struct PlayParameters
    {
        public SFXType soundType;
        public int variationIndex;
        public long frameNumber;
    }
}
