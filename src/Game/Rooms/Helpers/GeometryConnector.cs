using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>Unused: a list of copied objects, which can be destroyed together.</summary>
public sealed class GeometryConnector : Component
{
    public List<LoadedTransform> loaded { get; } = [];

    /// <summary>Returns the settings on this object or on its nearest parent with settings.</summary>
    public GeometryConnectorSettings? FindSettings() => Object.GetInParents<GeometryConnectorSettings>();

    public void AddLoaded(string path, SceneObject transform) => loaded.Add(new LoadedTransform(path, transform));

    public void ClearLoaded()
    {
        loaded.ForEach(static copy => copy.transform.Destroy());
        loaded.Clear();
    }

    /// <summary>A copied object, and the path of its original.</summary>
    public sealed record LoadedTransform(string path, SceneObject transform);
}
