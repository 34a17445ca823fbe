namespace VxCloth;

/// <summary>A rule for points of a cloth, such as the distance between two of them.</summary>
public abstract class Constraint
{
    /// <summary>Moves the points so that they obey the rule.</summary>
    public abstract void Solve(PointWorld fieldWorld);
}
