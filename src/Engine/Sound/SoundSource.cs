namespace Corvella.Engine;

/// <summary>
/// Plays a clip, one at a time. Whether it is playing is told by the game's clock, so it is the same with and without a
/// sound device.
/// </summary>
public sealed class SoundSource : Component
{
    private SoundVoice? voice;
    private double start;
    private float playedPitch;
    private float lastVolume;
    private bool isStarted;

    public SoundClip? Clip { get; set; }

    public bool Loops { get; set; }

    /// <summary>Speed and height of the tone; 1 is as recorded.</summary>
    public float Pitch { get; set; } = 1;

    public float Volume { get; set; } = 1;

    /// <summary>The name of the mixer's volume that this source follows.</summary>
    public string MixedBy { get; set; } = "SfxVolume";

    /// <summary>Starts whenever its object becomes active, as music does.</summary>
    public bool PlaysWhenEnabled { get; set; }

    public bool IsPlaying =>
        isStarted && Clip is { } clip && (Loops || Host.Current.Clock.UnscaledTime - start < clip.Length / playedPitch);

    /// <summary>Starts the clip from its beginning.</summary>
    public void Play()
    {
        Stop();
        if (Clip is not { } clip)
        {
            return;
        }

        isStarted = true;
        start = Host.Current.Clock.UnscaledTime;
        playedPitch = Math.Max(Pitch, 0.01f);
        lastVolume = CurrentVolume();
        voice = Host.Current.Sound.Start(clip, Loops, playedPitch, lastVolume);
    }

    public void Stop()
    {
        isStarted = false;
        voice?.Stop();
        voice = null;
    }

    protected internal override void OnEnable()
    {
        if (PlaysWhenEnabled)
        {
            Play();
        }
    }

    protected internal override void OnDisable() => Stop();

    protected internal override void Update()
    {
        if (voice is not null && CurrentVolume() is var volume && volume != lastVolume)
        {
            lastVolume = volume;
            voice.SetVolume(volume);
        }
    }

    private float CurrentVolume() => Volume * Host.Current.Sound.Mixer.Gain(MixedBy);
}
