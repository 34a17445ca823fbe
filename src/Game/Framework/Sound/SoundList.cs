namespace Corvella.Framework;

/// <summary>Which recordings belong to each effect and kind of music.</summary>
public sealed class SoundList
{
    public Dictionary<VxSoundSystem.SFXType, List<SoundVariation>> effects { get; set; } = [];

    public Dictionary<OwnSound, SoundVariation> own { get; set; } = [];

    /// <summary>All pieces of a kind play together.</summary>
    public Dictionary<VxSoundSystem.MusicType, List<SoundVariation>> music { get; set; } = [];
}
