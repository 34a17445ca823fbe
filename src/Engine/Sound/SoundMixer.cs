namespace Corvella.Engine;

/// <summary>Volumes in decibels, each by its name, for all sources that are mixed by it: 0 is as recorded, -80 silent.</summary>
public sealed class SoundMixer
{
    private const float Silent = -80;

    private readonly Dictionary<string, float> volumes = [];

    public float this[string name]
    {
        get => volumes.GetValueOrDefault(name);
        set => volumes[name] = value;
    }

    /// <summary>What a sound's strength is multiplied by.</summary>
    public float Gain(string name) => this[name] is var volume && volume <= Silent ? 0 : MathF.Pow(10, volume / 20);
}
