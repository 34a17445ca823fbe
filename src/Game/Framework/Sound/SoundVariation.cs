namespace Corvella.Framework;

/// <summary>A sound file, and how it is played.</summary>
public sealed class SoundVariation
{
    /// <summary>The name of the file in the folder `sounds`.</summary>
    public string clip { get; set; } = "";

    public float volume { get; set; } = 1;

    public float pitch { get; set; } = 1;
}
