namespace Corvella.Engine;

/// <summary>Named volumes for sound sources, in decibels: 0 is as recorded, -80 is silent.</summary>
public sealed class SoundMixer
{
    private const float Silent = -80;

    private readonly Dictionary<string, float> volumes = [];

    public float this[string name]
    {
        get => volumes.GetValueOrDefault(name);
        set => volumes[name] = value;
    }

    /// <summary>Returns a volume as a factor: 1 is as recorded, 0 is silent.</summary>
    public float Gain(string name)
    {
        float decibels = this[name];
        return decibels <= Silent ? 0 : MathF.Pow(10, decibels / 20);
    }
}
