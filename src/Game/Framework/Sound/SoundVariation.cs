namespace Corvella.Framework;

/// <summary>A recording, and how it is played.</summary>
public sealed class SoundVariation
{
    /// <summary>The file in the sounds folder.</summary>
    public string clip { get; set; } = "";

    public float volume { get; set; } = 1;

    public float pitch { get; set; } = 1;
}
