namespace Corvella.Engine;

/// <summary>Lowers the volume at once when many sounds together are too loud, and raises it slowly.</summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.95f;

    /// <summary>
    /// How much of the missing volume returns with each pair of samples: most of it in 4800 pairs, about 0.1 s.
    /// </summary>
    private const float Recovery = 1f / 4800;

    private float gain = 1;

    /// <param name="samples">
    /// Left and right samples in turn. Both get the same gain, so that no sound moves to one side.
    /// </param>
    public void Apply(Span<float> samples)
    {
        for (int i = 0; i + 1 < samples.Length; i += 2)
        {
            float peak = Math.Max(Math.Abs(samples[i]), Math.Abs(samples[i + 1]));
            gain += (1 - gain) * Recovery;
            if (peak * gain > Ceiling)
            {
                gain = Ceiling / peak;
            }

            samples[i] *= gain;
            samples[i + 1] *= gain;
        }
    }
}
