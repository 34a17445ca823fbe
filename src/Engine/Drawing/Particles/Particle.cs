using System.Numerics;

namespace Corvella.Engine;

/// <summary>A particle's values at its birth. Its later positions follow from them. Angles are in radians.</summary>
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

    /// <summary>The emitting object's scale, a factor for <see cref="ParticleEmitter.Gravity"/>.</summary>
    public float Scale;
    public Color Color;
    public Sprite Sprite;
}
