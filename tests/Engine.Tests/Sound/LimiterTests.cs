namespace Corvella.Engine.Tests.Sound;

/// <summary>Many sounds at once don't clip.</summary>
public sealed class LimiterTests
{
    [Fact]
    public void The_limiter_keeps_loud_sound_below_full_scale_and_quiet_sound_unchanged()
    {
        float[] quiet = Tone(0.5f, seconds: 1);
        float[] mix = [.. quiet, .. Tone(3, seconds: 0.2f), .. quiet];

        new Limiter().Apply(mix);

        Assert.InRange(mix.Max(Math.Abs), 0.9f, 0.96f);
        Assert.Equal(quiet, mix[..quiet.Length]);
        Assert.InRange(mix[^1000..].Max(), 0.49f, 0.5f);
    }

    private static float[] Tone(float strength, float seconds) =>
        [.. Enumerable.Range(0, 2 * (int)(48000 * seconds)).Select(i => strength * MathF.Sin(i / 2 * 0.05f))];
}
