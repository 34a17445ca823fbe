using System.Numerics;

namespace Corvella.Engine;

/// <summary>What was drawn by lot at a particle's birth; where it is later follows from that.</summary>
internal struct Particle
{
    public Vector3 Start;
    public Vector2 Velocity;
    public float Birth;
    public float Life;
    public float StartSize;
    public float EndSize;
    public float Turn;
    public float Spin;
    public float Scale;
    public Color Color;
    public Sprite Sprite;
}
