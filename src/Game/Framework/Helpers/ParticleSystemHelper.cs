using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Starts and stops the emission of particles. Existing particles stay.</summary>
public static class ParticleSystemHelper
{
    public static void SetEmmisionActive(ParticleSystem? particles, bool isActive) => particles?.IsEmitting = isActive;

    /// <summary>
    /// Also starts or stops the particles of the children, and of their children. Skips everything below an object
    /// without particles.
    /// </summary>
    public static void SetEmmisionActiveRecursive(ParticleSystem? particles, bool isActive)
    {
        if (particles is null)
        {
            return;
        }

        SetEmmisionActive(particles, isActive);
        for (int i = 0; i < particles.Object.Children.Count; i++)
        {
            ParticleSystem? childParticles = particles.Object.Children[i].Get<ParticleSystem>();
            SetEmmisionActiveRecursive(childParticles, isActive);
        }
    }
}
