namespace Corvella.Engine;

/// <summary>
/// Volumes by name, in decibels: 0 is as recorded, -80 is silent. Each sound source follows one of them.
/// </summary>
public sealed class SoundMixer
{
    private const float Silent = -80;

    private readonly Dictionary<string, float> volumes = [];

    public float this[string name]
    {
        get => volumes.GetValueOrDefault(name);
        set => volumes[name] = value;
    }

    /// <summary>Returns the factor by which the strength of a sound is multiplied.</summary>
    public float Gain(string name) => this[name] is var volume && volume <= Silent ? 0 : MathF.Pow(10, volume / 20);
}
