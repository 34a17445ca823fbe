using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Corvella.Engine;

/// <summary>Plays through the computer's speakers.</summary>
internal sealed class SpeakerDevice : SoundDevice
{
    /// <summary>About a third of a second: music plays on while the game is busy loading.</summary>
    private const int StreamBuffer = 16384;

    /// <summary>Used by the sound library's own thread alone.</summary>
    private static readonly Limiter MixLimiter = new();

    private readonly Dictionary<SoundClip, Task<Wave>> waves = [];
    private readonly Dictionary<SoundClip, Raylib_cs.Sound> sounds = [];
    private readonly List<EffectVoice> effects = [];
    private readonly List<MusicVoice> music = [];

    private unsafe SpeakerDevice() => Raylib.AttachAudioMixedProcessor(&Limit);

    /// <summary>The speakers, or the silent device with one line in the log when there are none.</summary>
    public static SoundDevice Open(Log log)
    {
        if (MayHaveSpeakers())
        {
            Raylib.SetAudioStreamBufferSizeDefault(StreamBuffer);
            Raylib.InitAudioDevice();
            if (Raylib.IsAudioDeviceReady())
            {
                return new SpeakerDevice();
            }
        }

        log.Info("There is no sound device: the game plays silently.");
        return new SoundDevice();
    }

    public override void Dispose()
    {
        foreach (MusicVoice voice in music)
        {
            voice.Unload();
        }

        foreach (EffectVoice voice in effects)
        {
            voice.Unload();
        }

        foreach (Raylib_cs.Sound sound in sounds.Values)
        {
            Raylib.UnloadSound(sound);
        }

        Raylib.CloseAudioDevice();
        base.Dispose();
    }

    internal override SoundVoice? Start(SoundClip clip, bool loops, float pitch, float volume)
    {
        if (clip.IsStreamed)
        {
            MusicVoice voice = new(clip, loops, pitch, volume);
            music.Add(voice);
            return voice;
        }

        if (!waves.ContainsKey(clip))
        {
            waves[clip] = Task.Run(() => Raylib.LoadWave(clip.Path));
        }

        EffectVoice effect = new(clip, loops, pitch, volume);
        effects.Add(effect);
        StartIfDecoded(effect);
        return effect;
    }

    internal override void Update()
    {
        for (int i = music.Count - 1; i >= 0; i--)
        {
            if (!music[i].Update())
            {
                music[i].Unload();
                music.RemoveAt(i);
            }
        }

        for (int i = effects.Count - 1; i >= 0; i--)
        {
            StartIfDecoded(effects[i]);
            if (!effects[i].Update())
            {
                effects[i].Unload();
                effects.RemoveAt(i);
            }
        }
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static unsafe void Limit(void* mix, uint frames) => MixLimiter.Apply(new Span<float>(mix, (int)frames * 2));

    private void StartIfDecoded(EffectVoice effect)
    {
        if (effect.IsWaiting && waves[effect.Clip].IsCompletedSuccessfully)
        {
            effect.Begin(SoundOf(effect.Clip));
        }
    }

    private Raylib_cs.Sound SoundOf(SoundClip clip)
    {
        if (!sounds.TryGetValue(clip, out Raylib_cs.Sound sound))
        {
            Wave wave = waves[clip].Result;
            sound = Raylib.LoadSoundFromWave(wave);
            Raylib.UnloadWave(wave);
            sounds[clip] = sound;
        }

        return sound;
    }

    /// <summary>On Linux the sound library complains at length where there is nothing to open: look first.</summary>
    private static bool MayHaveSpeakers()
    {
        if (!OperatingSystem.IsLinux())
        {
            return true;
        }

        string runtime = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user/0";
        return Directory.Exists("/dev/snd")
            || File.Exists(Path.Combine(runtime, "pulse/native"))
            || Environment.GetEnvironmentVariable("PULSE_SERVER") is not null;
    }
}
