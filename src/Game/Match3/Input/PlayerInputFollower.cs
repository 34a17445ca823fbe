using Corvella.Engine;

namespace VxMatch3;

/// <summary>Sparks and a trail under the finger.</summary>
public sealed class PlayerInputFollower : Component
{
    public List<ParticleSystem> particles { get; } = [];

    public List<TrailRenderer> trails { get; } = [];

    public void SetActive(bool active)
    {
        foreach (ParticleSystem system in particles)
        {
            system.Object.SetActive(active);
        }

        foreach (TrailRenderer trail in trails)
        {
            trail.Object.SetActive(active);
        }
    }

    public void Clear()
    {
        foreach (ParticleSystem system in particles)
        {
            system.Clear();
        }

        foreach (TrailRenderer trail in trails)
        {
            trail.Clear();
        }
    }
}
