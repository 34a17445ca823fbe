namespace Corvella.Engine.Tests.Sound;

/// <summary>The volume of a playing sound never jumps, which would be heard as a click.</summary>
public sealed class SoundVoiceTests
{
    private readonly Heard voice = new(dyingTime: 0.16f);

    [Fact]
    public void A_sound_changes_its_volume_quickly_but_never_at_once()
    {
        float full = LevelAfter(static _ => { })!.Value;
        Assert.Equal(0, LevelAfter(static _ => { }, isHushed: true));
        Assert.Equal(full, LevelAfter(static _ => { }));
        Assert.Equal(0, LevelAfter(static voice => voice.SetVolume(0)));
        Assert.Equal(full, LevelAfter(static voice => voice.SetVolume(0.5f)));
        Assert.Null(LevelAfter(static voice => voice.Stop()));

        IEnumerable<float> steps = voice.Levels.Zip(voice.Levels.Skip(1), static (from, to) => Math.Abs(to - from));
        Assert.InRange(steps.Max(), 0.01f, full / 4);
        Assert.InRange(voice.Levels[^1], 0, full / 4);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(60)]
    [InlineData(144)]
    public void A_stopped_sound_fades_out_in_the_same_time_at_any_update_rate(int turnsPerSecond)
    {
        Heard music = new(dyingTime: 0.7f) { TurnsPerSecond = turnsPerSecond };
        for (int turn = 0; turn < 20; turn++)
        {
            music.Update(isHushed: false);
        }

        double stoppedAt = music.Time;
        music.Stop();
        while (music.Update(isHushed: false)) { }

        Assert.InRange(music.Time - stoppedAt, 0.69, 0.81);
    }

    /// <summary>The game waits for only so many updates before it ends, and a sound cut off then would click.</summary>
    [Fact]
    public void A_hushed_sound_is_silent_after_a_fixed_number_of_updates()
    {
        Heard music = new(dyingTime: 0.7f) { TurnsPerSecond = 144 };
        for (int turn = 0; turn < 20; turn++)
        {
            music.Update(isHushed: false);
        }

        for (int turn = 0; turn < SoundVoice.GlideTurns; turn++)
        {
            music.Update(isHushed: true);
        }

        Assert.Equal(0, music.Levels[^1], 0.001f);
    }

    /// <summary>Changes the sound, and returns its volume a fifth of a second later, or null if it has ended.</summary>
    private float? LevelAfter(Action<SoundVoice> change, bool isHushed = false)
    {
        change(voice);
        for (int turn = 0; turn < 12; turn++)
        {
            if (!voice.Update(isHushed))
            {
                return null;
            }
        }

        return voice.Levels[^1];
    }

    /// <summary>A sound that records its volume in place of playing.</summary>
    private sealed class Heard(float dyingTime) : SoundVoice(volume: 0.5f, strength: 0, dyingTime)
    {
        public List<float> Levels { get; } = [0];

        public int TurnsPerSecond { get; init; } = 60;

        public double Time { get; private set; }

        /// <summary>Read once in each update, so each reading lets a turn pass.</summary>
        protected override double Now => Time += 1.0 / TurnsPerSecond;

        public override void Unload() { }

        protected override bool PlayOn()
        {
            Levels.Add(LibraryVolume);
            return true;
        }
    }
}
