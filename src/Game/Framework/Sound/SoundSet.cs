using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Sounds that each have a source of their own. They follow the player's switch for effects, and fall silent with their
/// object.
/// </summary>
public sealed class SoundSet<TSound>(Dictionary<TSound, SoundVariation> sounds) : Component
    where TSound : struct, Enum
{
    private readonly Dictionary<TSound, SoundSource> sources = [];

    public bool IsPlaying(TSound sound) => sources.GetValueOrDefault(sound) is { IsPlaying: true };

    public void Play(TSound sound) => sources.GetValueOrDefault(sound)?.Play();

    /// <summary>Lets a tool sound for as long as it is held.</summary>
    public void Hold(TSound sound, bool isHeld)
    {
        if (sources.GetValueOrDefault(sound) is not { } source || source.IsPlaying == isHeld)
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
            sources[sound] = new SceneObject(sound.ToString(), Object).Add(
                new SoundSource
                {
                    Clip = Host.Current.Assets.Load<SoundClip>(Path.GetFileNameWithoutExtension(variation.clip)),
                    Volume = variation.volume,
                    Pitch = variation.pitch,
                }
            );
        }
    }
}
