using Corvella.Engine;

namespace VxMatch3;

public sealed partial class NavigationManager
{
    /// <summary>An object that the scene registers; screens are hidden until they are pushed.</summary>
    public sealed record ObjectDefinition(SceneObject sceneObject, bool isScreen = true);

    /// <summary>A screen on the stack, and whether what lies below shows through it.</summary>
    private readonly record struct HistoryObject(SceneObject sceneObject, bool isModal);
}
