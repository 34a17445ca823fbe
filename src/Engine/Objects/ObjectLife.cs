using System.Diagnostics.CodeAnalysis;

namespace Corvella.Engine;

/// <summary>The one test for references that may have outlived their object.</summary>
public static class ObjectLife
{
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) =>
        sceneObject is { IsDestroyed: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
