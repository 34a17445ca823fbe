using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>
/// Keeps the copies that were made of linked objects, so that they can be thrown away together. The game doesn't use
/// it: its rooms are painted (<see cref="RoomFolder"/>).
/// </summary>
public sealed class GeometryConnector : Component
{
    public List<LoadedTransform> loaded { get; } = [];

    /// <summary>Those on its own object, or on the nearest one above.</summary>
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
