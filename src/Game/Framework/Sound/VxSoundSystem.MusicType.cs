namespace Corvella.Framework;

public sealed partial class VxSoundSystem
{
    /// <summary>The kinds of music.</summary>
    public enum MusicType
    {
        NoMusic = 0,
        MainMenuMusic = 1,
        GameMusic = 2,
    }
}
