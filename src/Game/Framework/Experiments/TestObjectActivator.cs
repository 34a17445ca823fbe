using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Shows objects if an experiment's value is true for this player. The game doesn't use this class.</summary>
public sealed class TestObjectActivator : Component
{
    public string? propertyName { get; init; }

    public bool defaultValue { get; init; }

    public List<SceneObject> objectsToEnable { get; init; } = [];

    protected override void OnEnable() => VxUtil.SetActive(objectsToEnable, VxAB.GetBool(propertyName, defaultValue));
}
