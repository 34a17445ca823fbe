using Corvella.Engine;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Framework;

/// <summary>Plays the background music and the sound effects of the main scene, by their kind.</summary>
public sealed partial class VxSoundSystem : Component
{
    /// <summary>The same effect sooner than this after its last start is a part of a row.</summary>
    private const int FramesOfRow = 9;

    private static readonly HostSlot<VxSoundSystem> OfHost = new();

    private readonly List<AudioSourceData> audioClipsSources = [];
    private readonly List<MusicSource> musics = [];
    private readonly Dictionary<SFXType, int> lastOfAny = [];
    private SoundList sounds = new();

    /// <summary>What is to be heard, and since when it is: it may wait for a fanfare to end.</summary>
    private (MusicType Type, float SecondsLeft) wanted;
    private MusicType before;
    private MusicSource? playing;

    public static VxSoundSystem? instance
    {
        get
        {
            if (!OfHost.Value.IsAlive())
            {
                OfHost.Value = NavigationManager.instance?.GetObject<VxSoundSystem>();
            }

            return OfHost.Value;
        }
    }

    /// <summary>The music that plays from the start.</summary>
    public MusicType defaultMusic { get; set; } = MusicType.MainMenuMusic;

    public static void Play(MusicType type) => instance?.PlayMusic(type);

    /// <summary>After a level: the home's music again, or the garage's.</summary>
    public static void PlayMusicBefore(float delay = 0) => instance?.PlayMusic(instance.before, delay);

    /// <summary>An effect of that kind can still be heard.</summary>
    public static bool IsPlaying(SFXType soundType) => instance?.LastStart(soundType) >= 0;

    public static void Play(SFXType soundType) => Play(new PlayParameters { soundType = soundType });

    public static void Play(PlayParameters parameters) => instance?.PlayEffect(parameters);

    /// <summary>Silences what is played and goes on with another kind of music where that was, or with its next piece.</summary>
    public void PlayMusic(MusicType type, float delay = 0)
    {
        if (type != wanted.Type)
        {
            (before, wanted) = (wanted.Type, (type, delay));
        }
    }

    protected override void Wake()
    {
        sounds = Host.Current.Assets.Load<SoundList>("sounds/sounds") ?? sounds;
        foreach ((MusicType type, SoundVariation piece) in Pieces())
        {
            SceneObject holder = new(type.ToString(), Object);
            holder.SetActive(false);
            SoundSource source = new()
            {
                Clip = Clip(piece.clip),
                Pitch = piece.pitch,
                Volume = piece.volume,
                Loops = true,
                MixedBy = "MusicVolume",
                PlaysWhenEnabled = true,
                GoesOn = true,
            };
            musics.Add(new MusicSource(type, holder.Add(source)));
        }

        // As many as a lively board plays at once.
        for (int i = 0; i < 24; i++)
        {
            AddSource();
        }
    }

    protected override void Start()
    {
        VxPlayerSettings settings = VxPlayerSettings.instance;
        ConfigBase.SetAudioMixerValues(settings.isMusicOff, settings.isSoundFXOff);
        if (wanted.Type == MusicType.NoMusic)
        {
            PlayMusic(defaultMusic);
        }
    }

    protected override void Update()
    {
        if (playing is { } old && old.Type != wanted.Type)
        {
            old.Source.Object.SetActive(false);
            playing = null;

            // Behind its sisters, so that they come first the next time.
            musics.Remove(old);
            musics.Add(old);
        }

        wanted.SecondsLeft -= Host.Current.Clock.Delta;
        if (playing is null && wanted.SecondsLeft <= 0)
        {
            playing = musics.Find(music => music.Type == wanted.Type);
            playing?.Source.Object.SetActive(true);
        }
    }

    private IEnumerable<(MusicType, SoundVariation)> Pieces() =>
        sounds.music.SelectMany(static entry => entry.Value.Select(piece => (entry.Key, piece)));

    private static SoundClip? Clip(string file) =>
        Host.Current.Assets.Load<SoundClip>(Path.GetFileNameWithoutExtension(file));

    private void PlayEffect(PlayParameters parameters)
    {
        if (Choose(parameters) is not { } variation)
        {
            return;
        }

        long frame = parameters.frameNumber == 0 ? Host.Current.Clock.FrameCount : parameters.frameNumber;
        long last = LastStart(parameters.soundType);

        // A burst of the same effect in one frame sounds once.
        if (variation.volume <= 0 || last == frame || Clip(variation.clip) is not { } clip)
        {
            return;
        }

        AudioSourceData free = FreeSource();
        free.frameIndexWhenStart = frame;
        free.playedSound = parameters.soundType;
        free.audioSource.Clip = clip;
        free.audioSource.Pitch = variation.pitch * (IsAnyOf(parameters) ? AnimRandom.Range(0.97f, 1.03f) : 1);
        free.audioSource.Volume = variation.volume * ShareInRow(last, frame);
        free.audioSource.Play();
    }

    private bool IsAnyOf(PlayParameters parameters) =>
        parameters.variationIndex == 0 && sounds.any.ContainsKey(parameters.soundType);

    /// <summary>The variation that was asked for, or the last one before it; or any, but never the same twice running.</summary>
    private SoundVariation? Choose(PlayParameters parameters)
    {
        SFXType type = parameters.soundType;
        if (IsAnyOf(parameters))
        {
            List<SoundVariation> any = sounds.any[type];
            int step = lastOfAny.TryGetValue(type, out int last) ? 1 + AnimRandom.Range(0, any.Count - 1) : 0;
            return any[lastOfAny[type] = (last + step) % any.Count];
        }

        return sounds.effects.TryGetValue(type, out List<SoundVariation>? variations) && variations.Count > 0
            ? variations[Math.Clamp(parameters.variationIndex, 0, variations.Count - 1)]
            : null;
    }

    /// <summary>So that twenty coins in half a second are together no louder than as many one after another.</summary>
    private static float ShareInRow(long last, long frame) =>
        last < 0 ? 1 : MathF.Sqrt(Math.Clamp(frame - last, 1, FramesOfRow) / (float)FramesOfRow);

    private long LastStart(SFXType type)
    {
        long last = -1;
        foreach (AudioSourceData data in audioClipsSources)
        {
            if (data.playedSound == type && data.audioSource.IsPlaying)
            {
                last = Math.Max(last, data.frameIndexWhenStart);
            }
        }

        return last;
    }

    private AudioSourceData FreeSource()
    {
        foreach (AudioSourceData data in audioClipsSources)
        {
            if (!data.audioSource.IsPlaying)
            {
                return data;
            }
        }

        return AddSource();
    }

    private AudioSourceData AddSource()
    {
        AudioSourceData added = new(new SceneObject("Effect", Object).Add<SoundSource>());
        audioClipsSources.Add(added);
        return added;
    }

    /// <summary>The source that plays one kind of music.</summary>
    private sealed record MusicSource(MusicType Type, SoundSource Source);

    /// <summary>A source of effects, with what it played last and when.</summary>
    private sealed class AudioSourceData(SoundSource audioSource)
    {
        public readonly SoundSource audioSource = audioSource;
        public SFXType playedSound;
        public long frameIndexWhenStart;
    }
}
