namespace Corvella.Framework;

/// <summary>A plain object with a method <see cref="Init"/>, which is called once after its creation.</summary>
public abstract class InitClass
{
    public virtual void Init() { }
}
