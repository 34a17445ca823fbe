using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;
using static Corvella.Framework.VxSoundSystem;

namespace Corvella.Game.Tests.Framework;

/// <summary>Which effects and which music sound.</summary>
public sealed class SoundSystemTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly VxSoundSystem sounds = new();

    public SoundSystemTests()
    {
        SceneObject holder = new("Sounds") { Components = [sounds] };
        NavigationManager registry = new() { objectsList = [new(holder, isScreen: false)] };
        host.Scenes.Kept.Add(new SceneObject("Scene") { Components = [registry], Children = [holder] });
        host.Step();
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_burst_of_one_effect_sounds_once_in_a_frame()
    {
        Play(SFXType.PlainMatch);
        Play(SFXType.PlainMatch);
        Play(SFXType.ChipSwap);
        Assert.Equal(2, Effects().Count);

        host.Step();
        Play(SFXType.PlainMatch);
        Assert.Equal(3, Effects().Count(source => source.IsPlaying));

        host.Run(10);
        Play(SFXType.PlainMatch);
        Assert.Equal(3, Effects().Count);
    }

    [Fact]
    public void A_quick_row_of_one_effect_is_no_louder_than_its_start()
    {
        Play(SFXType.RecieveCoin);
        float alone = Loudness().First();
        for (int coin = 0; coin < 15; coin++)
        {
            host.Run(2f / GameClock.StepsPerSecond);
            Play(SFXType.RecieveCoin);
        }

        // What starts within a seventh of a second is heard as one.
        Assert.InRange(Loudness().TakeLast(5).Sum(), 0.5f * alone, 1.2f * alone);
        host.Run(1);
        Play(SFXType.RecieveCoin);
        Assert.Equal(alone, Loudness().First());

        IEnumerable<float> Loudness() => Effects().Select(static source => source.Volume * source.Volume);
    }

    [Theory]
    [InlineData(-1, "PlainMatch-0")]
    [InlineData(1, "PlainMatch-1")]
    [InlineData(99, "PlainMatch-7")]
    public void A_variation_beyond_the_list_is_the_nearest_there_is(int wanted, string played)
    {
        Play(new PlayParameters { soundType = SFXType.PlainMatch, variationIndex = wanted });
        Assert.Equal(played, Path.GetFileNameWithoutExtension(Assert.Single(Effects()).Clip!.Path));
    }

    [Fact]
    public void Where_no_variation_is_asked_for_any_is_heard_but_none_twice_running()
    {
        List<string> heard = [];
        for (int i = 0; i < 40; i++)
        {
            Play(SFXType.BreakBox);
            heard.Add(Effects().Single(static source => source.IsPlaying).Clip!.Path);
            host.Run(2);
        }

        Assert.Equal(4, heard.Distinct().Count());
        Assert.DoesNotContain(heard.Zip(heard.Skip(1)), static pair => pair.First == pair.Second);
    }

    [Fact]
    public void Music_goes_on_where_it_was_and_levels_take_turns_between_their_pieces()
    {
        List<(string Piece, int From)> heard = [];
        Hear(MusicType.GameMusic);
        Hear(MusicType.MainMenuMusic);
        Hear(MusicType.GameMusic);
        Hear(MusicType.MainMenuMusic);
        Hear(MusicType.GameMusic);

        Assert.Equal([("game", 0), ("main-menu", 0), ("game-2", 0), ("main-menu", 10), ("game", 10)], heard);

        void Hear(MusicType type)
        {
            Play(type);
            host.Run(0.1f);
            SoundSource source = Assert.Single(Music());
            heard.Add((Path.GetFileNameWithoutExtension(source.Clip!.Path), (int)source.Position));
            host.Run(10);
        }
    }

    [Fact]
    public void Music_waits_for_a_fanfare_and_the_old_piece_does_not()
    {
        Play(MusicType.GameMusic);
        host.Step();
        PlayMusicBefore(delay: 1.5f);
        host.Run(1.4f);
        Assert.Empty(Music());
        host.Run(0.2f);
        Assert.Equal("MainMenuMusic", Assert.Single(Music()).Object.Name);
    }

    /// <summary>The sources that have ever played one.</summary>
    private List<SoundSource> Effects() =>
        Sources().FindAll(source => source is { Object.Name: "Effect", Clip: not null });

    private List<SoundSource> Music() => Sources().FindAll(static source => source is { Loops: true, IsPlaying: true });

    private List<SoundSource> Sources() => sounds.Object.GetAllInChildren<SoundSource>(includeInactive: true);
}
