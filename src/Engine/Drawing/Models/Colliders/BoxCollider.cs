namespace Corvella.Engine;

/// <summary>A box in its object's space that rays can hit.</summary>
public sealed class BoxCollider(Bounds box) : Collider
{
    public Bounds Box => box;

    public override Collider Copy() => new BoxCollider(box);

    protected override float? HitLocal(Ray ray) => ray.HitBox(box.Min, box.Max);
}
