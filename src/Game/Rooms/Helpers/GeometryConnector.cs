using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Keeps the copies of linked objects, so that they can be destroyed together. The game doesn't use it: its rooms are
/// painted (<see cref="RoomFolder"/>).
/// </summary>
public sealed class GeometryConnector : Component
{
    public List<LoadedTransform> loaded { get; } = [];

    /// <summary>Returns the settings on its own object, or else on the nearest parent with settings.</summary>
    public GeometryConnectorSettings? FindSettings() => Object.GetInParents<GeometryConnectorSettings>();

    public void AddLoaded(string path, SceneObject transform) => loaded.Add(new LoadedTransform(path, transform));

    public void ClearLoaded()
    {
        loaded.ForEach(static copy => copy.transform.Destroy());
        loaded.Clear();
    }

    /// <summary>A copy that was made, and the path that it came from.</summary>
    public sealed record LoadedTransform(string path, SceneObject transform);
}
