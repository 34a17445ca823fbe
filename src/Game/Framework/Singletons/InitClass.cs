namespace Corvella.Framework;

/// <summary>A plain object that is set up once after it was made.</summary>
public abstract class InitClass
{
    public virtual void Init() { }
}
