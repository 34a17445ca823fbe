using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>
/// Shows objects to the players of one variation of an experiment, and hides them from the others. The game doesn't use
/// it: it asks <see cref="VxAB"/> where it needs a value.
/// </summary>
public sealed class TestObjectActivator : Component
{
    public string? propertyName { get; init; }

    public bool defaultValue { get; init; }

    public List<SceneObject> objectsToEnable { get; init; } = [];

    protected override void OnEnable() => VxUtil.SetActive(objectsToEnable, VxAB.GetBool(propertyName, defaultValue));
}
