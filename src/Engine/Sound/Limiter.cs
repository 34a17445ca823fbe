namespace Corvella.Engine;

/// <summary>
/// Lowers the volume at once when many sounds together would be too loud for the speakers, and raises it slowly again.
/// </summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.95f;

    /// <summary>
    /// The share of the missing volume that returns with each pair of samples. Most of it is back after a tenth of a
    /// second.
    /// </summary>
    private const float Recovery = 1f / 4800;

    private float gain = 1;

    /// <param name="samples">
    /// The left and right samples in turn. Both get the same gain, so that no sound moves to one side.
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
