using System.Numerics;

namespace Corvella.Engine;

/// <summary>The random values that a particle gets at its birth. Its later positions follow from them.</summary>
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
