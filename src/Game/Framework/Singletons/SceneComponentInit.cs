using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component whose method <see cref="Init"/> is called once after its creation.</summary>
public abstract class SceneComponentInit : Component
{
    public virtual void Init() { }
}
