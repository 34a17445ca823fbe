using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Shows objects only to players whose experiment says so. The game doesn't use it: it asks <see cref="VxAB"/>
/// directly.
/// </summary>
public sealed class TestObjectActivator : Component
{
    public string? propertyName { get; init; }

    public bool defaultValue { get; init; }

    public List<SceneObject> objectsToEnable { get; init; } = [];

    protected override void OnEnable() => VxUtil.SetActive(objectsToEnable, VxAB.GetBool(propertyName, defaultValue));
}
