using Corvella.Engine;

namespace VxMatch3;

public sealed partial class NavigationManager
{
    /// <summary>An object that <see cref="GetObject{T}"/> can find. Screens are hidden until they are pushed.</summary>
    public sealed record ObjectDefinition(SceneObject sceneObject, bool isScreen = true);

    /// <summary>A screen on the stack, and whether the screen below it stays visible.</summary>
    private readonly record struct HistoryObject(SceneObject sceneObject, bool isModal);
}
