using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component with a method that initialises it.</summary>
public abstract class SceneComponentInit : Component
{
    public virtual void Init() { }
}
