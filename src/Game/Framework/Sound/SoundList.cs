namespace Corvella.Framework;

/// <summary>Which recordings belong to each effect and kind of music.</summary>
public sealed class SoundList
{
    public Dictionary<VxSoundSystem.SFXType, List<SoundVariation>> effects { get; set; } = [];

    /// <summary>Effects of which any will do when no variation is asked for.</summary>
    public Dictionary<VxSoundSystem.SFXType, List<SoundVariation>> any { get; set; } = [];

    /// <summary>The pieces of a kind take turns.</summary>
    public Dictionary<VxSoundSystem.MusicType, List<SoundVariation>> music { get; set; } = [];
}
