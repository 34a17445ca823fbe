namespace Corvella.Engine;

/// <summary>Where sounds go. This one is silent: a source then keeps time all the same, but nobody hears it.</summary>
public class SoundDevice : IDisposable
{
    public SoundMixer Mixer { get; } = new();

    /// <summary>Nothing is heard, and music waits, while the game stands still.</summary>
    internal bool IsHushed { get; set; }

    public virtual void Dispose() => GC.SuppressFinalize(this);

    /// <summary>Starts a clip and returns what controls it, or none when it can't be heard.</summary>
    /// <param name="clip">What is played.</param>
    /// <param name="loops">Without end.</param>
    /// <param name="pitch">Speed and height of the tone.</param>
    /// <param name="volume">1 is as recorded.</param>
    /// <param name="from">Seconds of the recording that are left out; only music can do that.</param>
    internal virtual SoundVoice? Start(SoundClip clip, bool loops, float pitch, float volume, float from) => null;

    /// <summary>Called for each turn of the host.</summary>
    internal virtual void Update() { }
}
