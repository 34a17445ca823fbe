using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component with a method <see cref="Init"/>, which is called once after its creation.</summary>
public abstract class SceneComponentInit : Component
{
    public virtual void Init() { }
}
