namespace VxCloth;

/// <summary>A rule that holds the points of a cloth in place or together.</summary>
public abstract class Constraint
{
    public abstract void Solve(PointWorld fieldWorld);
}
