namespace VxCloth;

/// <summary>Something that holds points in place or together.</summary>
public abstract class Constraint
{
    public abstract void Solve(PointWorld fieldWorld);
}
