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
            trail.IsGrowing = active;
            trail.Object.SetActive(active);
        }
    }

    /// <summary>The finger has left the board, which may move now: the trails run out where they are.</summary>
    public void LetGo()
    {
        foreach (TrailRenderer trail in trails)
        {
            trail.IsGrowing = false;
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
