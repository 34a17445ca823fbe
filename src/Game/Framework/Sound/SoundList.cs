namespace Corvella.Framework;

/// <summary>The sound files of all effects and of the music.</summary>
public sealed class SoundList
{
    public Dictionary<VxSoundSystem.SFXType, List<SoundVariation>> effects { get; set; } = [];

    /// <summary>Sounds that each have their own source.</summary>
    public Dictionary<OwnSound, SoundVariation> own { get; set; } = [];

    /// <summary>The music. All files of one kind are played at the same time.</summary>
    public Dictionary<VxSoundSystem.MusicType, List<SoundVariation>> music { get; set; } = [];
}
