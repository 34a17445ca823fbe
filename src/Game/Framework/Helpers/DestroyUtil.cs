using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Lets an object outlive its scene; safe where there is none.</summary>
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
