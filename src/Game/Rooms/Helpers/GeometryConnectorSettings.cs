using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>
/// Unused: finds and copies objects for a 3-D scene. A path like "[Kitchen]/Cabinet/Door" begins with the name of a
/// <see cref="Link"/>.
/// </summary>
public sealed class GeometryConnectorSettings : Component
{
    public List<Link> links { get; init; } = [];

    /// <summary>Adds the objects with the searched path or name to the output.</summary>
    public static void FindPath(InParams search, Output output)
    {
        if (search.searchPath is "" or "/")
        {
            output.found.Add(new FoundItem(search.root, search.searchPath));
            return;
        }

        foreach (SceneObject child in search.root.Children)
        {
            if (search.stopSearchOnFirst && output.HasFound)
            {
                return;
            }

            string path = $"{search.namePrefix}/{child.Name}";
            if (search.searchPath == path || search.searchPath == child.Name)
            {
                output.found.Add(new FoundItem(child, path));
            }
            else
            {
                FindPath(search with { root = child, namePrefix = path }, output);
            }
        }
    }

    public static Vector3 GetWorldPositionUnderLink(Link link, SceneObject transform) =>
        link.positionRelativeToRoot
            ? link.rootObject.ToLocal(transform.WorldPosition) + link.offset
            : transform.WorldPosition;

    public Link? GetLink(string name) => links.Find(link => link.name == name);

    public void SetAllLinksActive(bool active) => links.ForEach(link => VxUtil.SetActive(link.rootObject, active));

    public void HideAllLinks() => SetAllLinksActive(false);

    public SceneObject? GetLinkedObject(string path) => Resolve(path)?.Found;

    /// <summary>Copies the object with this path, with its children and their models.</summary>
    public SceneObject? InstantiateLinkedObject(string path, SceneObject parent)
    {
        if (Resolve(path) is not { } resolved)
        {
            return null;
        }

        (Link link, SceneObject found) = resolved;
        SceneObject copy = Copy(found);
        copy.SetParent(parent);
        copy.SetActive(true);
        copy.WorldPosition = GetWorldPositionUnderLink(link, found);
        copy.WorldRotation = found.WorldRotation;
        return copy;
    }

    private static SceneObject Copy(SceneObject original) =>
        new(original.Name)
        {
            ActiveSelf = original.ActiveSelf,
            Layer = original.Layer,
            LocalPosition = original.LocalPosition,
            LocalRotation = original.LocalRotation,
            LocalScale = original.LocalScale,
            Components = original.Get<ModelRenderer>() is { } model
                ? [new ModelRenderer(model.Mesh, [.. model.Materials])]
                : [],
            Children = [.. original.Children.Select(Copy)],
        };

    private (Link Link, SceneObject Found)? Resolve(string path)
    {
        // "[Kitchen]/Cabinet/Door" becomes "[Kitchen" and "/Cabinet/Door".
        string[] parts = path.Split(']');
        if (parts.Length != 2 || parts[0] == "")
        {
            return null;
        }

        string linkName = parts[0][1..];
        string searchPath = parts[1];
        if (GetLink(linkName) is not { } link)
        {
            Host.Current.Log.Warning("Missing Link " + linkName);
            return null;
        }

        Output output = new();
        FindPath(new InParams(link.rootObject, namePrefix: "", searchPath, stopSearchOnFirst: true), output);
        if (!output.HasFound)
        {
            Host.Current.Log.Warning("Missing Path " + path);
            return null;
        }

        return (link, output.found[0].transform);
    }

    /// <summary>A named tree of objects.</summary>
    /// <param name="positionRelativeToRoot">Whether a copy's position is relative to the root, plus the offset.</param>
    public sealed record Link(
        string name,
        SceneObject rootObject,
        bool positionRelativeToRoot = false,
        Vector3 offset = default
    );

    /// <param name="searchPath">The path of the searched object, or only its name.</param>
    public readonly record struct InParams(
        SceneObject root,
        string namePrefix,
        string searchPath,
        bool stopSearchOnFirst
    );

    /// <summary>A found object, and its path.</summary>
    public sealed record FoundItem(SceneObject transform, string name);

    public sealed class Output
    {
        public List<FoundItem> found { get; } = [];

        public bool HasFound => found.Count > 0;
    }
}
