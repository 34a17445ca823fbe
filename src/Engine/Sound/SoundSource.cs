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
    private float heard;

    public SoundClip? Clip { get; set; }

    public bool Loops { get; set; }

    /// <summary>Speed and height of the tone; 1 is as recorded.</summary>
    public float Pitch { get; set; } = 1;

    public float Volume { get; set; } = 1;

    /// <summary>The name of the mixer's volume that this source follows.</summary>
    public string MixedBy { get; set; } = "SfxVolume";

    /// <summary>Starts whenever its object becomes active, as music does.</summary>
    public bool PlaysWhenEnabled { get; set; }

    /// <summary>Goes on where it was when its object becomes active again.</summary>
    public bool GoesOn { get; set; }

    public bool IsPlaying =>
        isStarted && Clip is { } clip && (Loops || Host.Current.Clock.UnscaledTime - start < clip.Length / playedPitch);

    /// <summary>Seconds of the clip that lie behind it.</summary>
    public float Position =>
        IsPlaying ? (float)((Host.Current.Clock.UnscaledTime - start) * playedPitch % Clip!.Length) : heard;

    /// <summary>Starts the clip, from its beginning unless it goes on.</summary>
    public void Play()
    {
        Stop();
        if (Clip is not { } clip)
        {
            return;
        }

        isStarted = true;
        playedPitch = Math.Max(Pitch, 0.01f);
        start = Host.Current.Clock.UnscaledTime - (heard / playedPitch);
        lastVolume = CurrentVolume();
        voice = Host.Current.Sound.Start(clip, Loops, playedPitch, lastVolume, heard);
    }

    public void Stop()
    {
        heard = GoesOn ? Position : 0;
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
