using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Shows objects to the players of one variation of an experiment, and hides them from the others.</summary>
public sealed class TestObjectActivator : Component
{
    public string? propertyName { get; init; }

    public bool defaultValue { get; init; }

    public List<SceneObject> objectsToEnable { get; init; } = [];

    protected override void OnEnable() => VxUtil.SetActive(objectsToEnable, VxAB.GetBool(propertyName, defaultValue));
}
