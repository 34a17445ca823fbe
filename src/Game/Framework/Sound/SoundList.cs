namespace Corvella.Framework;

/// <summary>Which recordings belong to each effect and kind of music.</summary>
public sealed class SoundList
{
    public Dictionary<VxSoundSystem.SFXType, List<SoundVariation>> effects { get; set; } = [];

    public Dictionary<VxSoundSystem.MusicType, SoundVariation> music { get; set; } = [];
}
