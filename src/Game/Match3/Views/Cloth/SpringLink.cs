using System.Numerics;

namespace VxCloth;

/// <summary>A spring that pulls or pushes two points back to their original distance.</summary>
public sealed class SpringLink : Constraint
{
    private const float MinLength = 1e-6f;

    public PointMass p1 = null!;
    public PointMass p2 = null!;
    public float stiffness = 0.5f;
    public float restingDistance = 1;

    public void InitWithPointsAtRest(PointMass p1, PointMass p2, float stiffness)
    {
        this.p1 = p1;
        this.p2 = p2;
        this.stiffness = stiffness;
        restingDistance = Vector3.Distance(p1.currentPosition, p2.currentPosition);
    }

    public override void Solve(PointWorld fieldWorld)
    {
        Vector3 delta = p2.currentPosition - p1.currentPosition;
        float distance = delta.Length();
        if (distance < MinLength)
        {
            // There is no direction in which the points could be pushed apart.
            return;
        }

        // Each point corrects half of the stretch.
        float stretch = distance - restingDistance;
        Vector3 correction = delta * (stiffness * stretch / distance * 0.5f);
        p1.currentPosition += correction;
        p2.currentPosition -= correction;
    }
}
