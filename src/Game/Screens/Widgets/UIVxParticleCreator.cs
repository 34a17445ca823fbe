using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Creates the particle effects of a screen by their names.</summary>
public sealed class UIVxParticleCreator
{
    public List<SceneObject> createdObjects { get; } = [];

    public List<ParticleSettings> settings { get; init; } = [];

    public ParticleSettings? GetSettings(string name) => settings.Find(entry => entry.name == name);

    /// <param name="name">The name in the settings. An unknown name has no effect.</param>
    /// <param name="origin">Where the effect appears; if null, at its parent.</param>
    public void CreateAndRunParticles(string name, SceneObject? origin)
    {
        if (GetSettings(name) is { } entry)
        {
            CreateAndRunParticles(entry.particleItem, entry.parent, origin, entry.keepTransform);
        }
    }

    public void CreateAndRunParticles(
        Func<SceneObject>? particleItem,
        SceneObject? parent,
        SceneObject? origin,
        bool keepTransform
    )
    {
        if (particleItem is null)
        {
            return;
        }

        SceneObject effect = Create(particleItem);
        Vector3 firstPosition = effect.WorldPosition;
        Quaternion firstRotation = effect.WorldRotation;

        effect.SetActive(false);
        effect.SetParent(parent);
        effect.LocalPosition = Vector3.Zero;
        effect.LocalScale = Vector3.One;
        effect.LocalRotation = Quaternion.Identity;
        if (keepTransform)
        {
            effect.WorldPosition = firstPosition;
            effect.WorldRotation = firstRotation;
        }

        // This replaces even a kept position.
        if (origin is not null)
        {
            effect.WorldPosition = origin.WorldPosition;
        }

        VxUtil.Show(effect);
        effect.Get<ParticleSystem>()?.Restart();
    }

    /// <summary>Creates an effect, and destroys effects that have ended.</summary>
    public SceneObject Create(Func<SceneObject> particleItem)
    {
        foreach (SceneObject earlier in createdObjects)
        {
            if (earlier.Get<ParticleSystem>() is { IsFinished: true })
            {
                earlier.Destroy();
            }
        }

        createdObjects.RemoveAll(static earlier => !earlier.IsAlive());
        createdObjects.Add(particleItem());
        return createdObjects[^1];
    }

    public void DestroyCreatedObjects()
    {
        createdObjects.ForEach(static effect => effect.Destroy());
        createdObjects.Clear();
    }

    /// <param name="particleItem">Creates the effect: an object with a particle system.</param>
    /// <param name="keepTransform">Whether the effect keeps its first world position and rotation.</param>
    public sealed record ParticleSettings(
        string name,
        Func<SceneObject>? particleItem,
        SceneObject? parent,
        bool keepTransform = false
    );
}
