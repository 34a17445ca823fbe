namespace Corvella.Engine;

/// <summary>Turns the mix down at once where many sounds together would be too loud for the speakers, and slowly up again.</summary>
internal sealed class Limiter
{
    private const float Ceiling = 0.95f;

    /// <summary>The part of the way back that one pair of samples makes: a tenth of a second for most of it.</summary>
    private const float Recovery = 1f / 4800;

    private float gain = 1;

    /// <param name="samples">Left and right by turns; both get the same gain, so that no sound wanders.</param>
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
