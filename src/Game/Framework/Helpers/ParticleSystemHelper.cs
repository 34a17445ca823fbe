using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Starts and stops the emission of particles. Existing particles stay.</summary>
public static class ParticleSystemHelper
{
    public static void SetEmmisionActive(ParticleSystem? particles, bool isActive) => particles?.IsEmitting = isActive;

    /// <summary>
    /// Also switches the particles of its children, and of their children. An object without particles ends its branch.
    /// </summary>
    public static void SetEmmisionActiveRecursive(ParticleSystem? particles, bool isActive)
    {
        SetEmmisionActive(particles, isActive);
        for (int i = 0; i < particles?.Object.Children.Count; i++)
        {
            SetEmmisionActiveRecursive(particles.Object.Children[i].Get<ParticleSystem>(), isActive);
        }
    }
}
