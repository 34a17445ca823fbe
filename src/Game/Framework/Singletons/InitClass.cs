namespace Corvella.Framework;

/// <summary>A plain object whose method <see cref="Init"/> is called once after its creation.</summary>
public abstract class InitClass
{
    public virtual void Init() { }
}
