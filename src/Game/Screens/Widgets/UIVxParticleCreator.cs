using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Screens;

/// <summary>Makes the particle effects of a screen by their names.</summary>
public sealed class UIVxParticleCreator
{
    public List<SceneObject> createdObjects { get; } = [];

    public List<ParticleSettings> settings { get; init; } = [];

    public ParticleSettings? GetSettings(string name) => settings.Find(entry => entry.name == name);

    /// <param name="name">The effect; nothing happens when there is none of that name.</param>
    /// <param name="origin">Where it appears; at its parent if null.</param>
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
        (Vector3 position, Quaternion rotation) = (effect.WorldPosition, effect.WorldRotation);
        effect.SetActive(false);
        effect.SetParent(parent);
        (effect.LocalPosition, effect.LocalScale) = (Vector3.Zero, Vector3.One);
        effect.LocalRotation = Quaternion.Identity;
        if (keepTransform)
        {
            (effect.WorldPosition, effect.WorldRotation) = (position, rotation);
        }

        effect.WorldPosition = origin?.WorldPosition ?? effect.WorldPosition;
        VxUtil.Show(effect);
        effect.Get<ParticleSystem>()?.Restart();
    }

    public SceneObject Create(Func<SceneObject> particleItem)
    {
        // A counter shines for every coin of every win: what has ended must not pile up.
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

    /// <summary>A named effect, and where its copies go.</summary>
    /// <param name="name">What it is called by.</param>
    /// <param name="particleItem">Makes an object with a particle system.</param>
    /// <param name="parent">Where that is hung.</param>
    /// <param name="keepTransform">It stays at the place in the world where it was made.</param>
    public sealed record ParticleSettings(
        string name,
        Func<SceneObject>? particleItem,
        SceneObject? parent,
        bool keepTransform = false
    );
}
