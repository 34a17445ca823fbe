using System.Numerics;

namespace VxCloth;

/// <summary>A point of a cloth. Its speed is the difference between its last two positions.</summary>
public sealed class PointMass
{
    public Vector3 currentPosition;
    public Vector3 previosPosition;

    /// <summary>The part of the speed that is lost in each step, from 0 to 1.</summary>
    public float dampingFactor;
    public Vector3 acceleration;

    public void VerletIntegrate(float deltaTimeMilliseconds, PointWorld world)
    {
        Vector3 velocity = (currentPosition - previosPosition) * (1 - dampingFactor);
        Vector3 totalAcceleration = acceleration + world.gravityMS;
        previosPosition = currentPosition;
        currentPosition += velocity + (totalAcceleration * (deltaTimeMilliseconds * deltaTimeMilliseconds));
    }

    public void SetRestingPostion(Vector3 position)
    {
        currentPosition = position;
        previosPosition = position;
    }
}
