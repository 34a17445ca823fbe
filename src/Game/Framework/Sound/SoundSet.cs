using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Plays sounds that each have their own source. They are silent if the player has switched off sound effects, or if
/// their object is disabled.
/// </summary>
public sealed class SoundSet<TSound>(Dictionary<TSound, SoundVariation> sounds) : Component
    where TSound : struct, Enum
{
    private readonly Dictionary<TSound, SoundSource> sources = [];

    public bool IsPlaying(TSound sound) => sources.GetValueOrDefault(sound) is { IsPlaying: true };

    public void Play(TSound sound) => sources.GetValueOrDefault(sound)?.Play();

    /// <summary>Repeats a tool's sound while the player holds the tool.</summary>
    public void Hold(TSound sound, bool isHeld)
    {
        SoundSource? source = sources.GetValueOrDefault(sound);
        if (source is null || source.IsPlaying == isHeld)
        {
            return;
        }

        source.Loops = true;
        if (isHeld)
        {
            source.Play();
        }
        else
        {
            source.Stop();
        }
    }

    protected override void Wake()
    {
        foreach ((TSound sound, SoundVariation variation) in sounds)
        {
            string asset = Path.GetFileNameWithoutExtension(variation.clip);
            SoundSource source = new()
            {
                Clip = Host.Current.Assets.Load<SoundClip>(asset),
                Volume = variation.volume,
                Pitch = variation.pitch,
            };
            sources[sound] = new SceneObject(sound.ToString(), Object).Add(source);
        }
    }
}
