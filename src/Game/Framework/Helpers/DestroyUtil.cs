using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Keeps an object when the scene changes. Has no effect if the object is null or destroyed.</summary>
public static class DestroyUtil
{
    public static void KeepAcrossScenes(SceneObject? target)
    {
        if (target.IsAlive())
        {
            target.KeepAcrossScenes();
        }
    }
}
