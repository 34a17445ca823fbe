using System.Numerics;

namespace VxCloth;

/// <summary>Simulates points and their constraints in steps of a fixed time.</summary>
public sealed class PointWorld
{
    private readonly List<PointMass> points = [];
    private readonly List<Constraint> constraints = [];

    public float fixedTimeStepMilliseconds = 10;

    /// <summary>Milliseconds that were too few for a step. The next call of <see cref="Step"/> uses them.</summary>
    public float leftOverTimeMS;

    /// <summary>How often all constraints are solved in each step.</summary>
    public int constraintRelaxationSteps = 1;

    /// <summary>In units per millisecond squared.</summary>
    public Vector3 gravityMS;

    public List<PointMass> Points => points;

    public List<Constraint> Constraints => constraints;

    /// <param name="gravity">In units per second squared.</param>
    public void SetGravity(Vector3 gravity) => gravityMS = gravity / 1_000_000;

    public void Clear()
    {
        points.Clear();
        constraints.Clear();
    }

    public PointMass GetPoint(int index) => points[index];

    public void AddPoint(PointMass point) => points.Add(point);

    public void AddConstraint(Constraint constraint) => constraints.Add(constraint);

    /// <summary>Adds a constraint that is solved before all others.</summary>
    public void Prepend(Constraint constraint) => constraints.Insert(0, constraint);

    public void Step(float deltaTime)
    {
        float time = (deltaTime * 1000) + leftOverTimeMS;
        int steps = (int)MathF.Floor(time / fixedTimeStepMilliseconds);
        leftOverTimeMS = time - (fixedTimeStepMilliseconds * steps);
        for (int i = 0; i < steps; i++)
        {
            VerletIntegrate();
            SatisfyConstraints();
        }
    }

    private void VerletIntegrate()
    {
        for (int i = 0; i < points.Count; i++)
        {
            points[i].VerletIntegrate(fixedTimeStepMilliseconds, this);
        }
    }

    private void SatisfyConstraints()
    {
        for (int pass = 0; pass < constraintRelaxationSteps; pass++)
        {
            for (int i = 0; i < constraints.Count; i++)
            {
                constraints[i].Solve(this);
            }
        }
    }
}
