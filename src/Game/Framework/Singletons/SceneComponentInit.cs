using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>A component that is set up once after it was made.</summary>
public abstract class SceneComponentInit : Component
{
    public virtual void Init() { }
}
