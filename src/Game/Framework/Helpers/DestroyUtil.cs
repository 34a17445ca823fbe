using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Decides how long objects live, safe where the object isn't there.</summary>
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
