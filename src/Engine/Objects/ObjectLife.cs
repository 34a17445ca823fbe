using System.Diagnostics.CodeAnalysis;

namespace Corvella.Engine;

/// <summary>Tests whether a reference leads to an object that exists and isn't destroyed.</summary>
public static class ObjectLife
{
    public static bool IsAlive([NotNullWhen(true)] this SceneObject? sceneObject) =>
        sceneObject is { IsDestroyed: false };

    public static bool IsAlive([NotNullWhen(true)] this Component? component) => component is { IsDestroyed: false };
}
