using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>Plays the garage's own effects. They follow the player's switch for effects, and fall silent with the scene.</summary>
public sealed class WorkshopSounds(Dictionary<WorkshopSound, SoundVariation> sounds) : Component
{
    private readonly Dictionary<WorkshopSound, SoundSource> sources = [];

    public bool IsPlaying(WorkshopSound sound) => sources.GetValueOrDefault(sound) is { IsPlaying: true };

    public void Play(WorkshopSound sound) => sources.GetValueOrDefault(sound)?.Play();

    /// <summary>Lets a tool sound for as long as it is held.</summary>
    public void Hold(WorkshopSound sound, bool isHeld)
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
        foreach ((WorkshopSound sound, SoundVariation variation) in sounds)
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
