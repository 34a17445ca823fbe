using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>
/// Finds and copies objects for a room's 3-D scene. In a path like "[Kitchen]/Cabinet/Door", the first word is the name
/// of a tree of objects. The game doesn't use it: its rooms are painted (<see cref="RoomFolder"/>).
/// </summary>
public sealed class GeometryConnectorSettings : Component
{
    public List<Link> links { get; init; } = [];

    /// <summary>Adds the objects with the searched path or name to the output, parents before their children.</summary>
    public static void FindPath(InParams search, Output output)
    {
        if (search.searchPath is "" or "/")
        {
            output.found.Add(new FoundItem(search.root, search.searchPath));
            return;
        }

        foreach (
            SceneObject child in search.root.Children.TakeWhile(_ => !(search.stopSearchOnFirst && output.HasFound))
        )
        {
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

    /// <summary>Copies the linked object with its children and their models, at the original's place.</summary>
    public SceneObject? InstantiateLinkedObject(string path, SceneObject parent)
    {
        if (Resolve(path) is not var (link, found))
        {
            return null;
        }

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
            Components = original.Get<ModelRenderer>() is { } shape
                ? [new ModelRenderer(shape.Mesh, [.. shape.Materials])]
                : [],
            Children = [.. original.Children.Select(Copy)],
        };

    private (Link Link, SceneObject Found)? Resolve(string path)
    {
        if (path.Split(']') is not [[_, .. var linkName], var searchPath])
        {
            return null;
        }

        if (GetLink(linkName) is not { } link)
        {
            Host.Current.Log.Warning("Missing Link " + linkName);
            return null;
        }

        Output output = new();
        FindPath(new InParams(link.rootObject, "", searchPath, stopSearchOnFirst: true), output);
        if (!output.HasFound)
        {
            Host.Current.Log.Warning("Missing Path " + path);
            return null;
        }

        return (link, output.found[0].transform);
    }

    /// <summary>
    /// A named tree of objects, and whether a copy from it keeps its place in the world or in the tree.
    /// </summary>
    public sealed record Link(
        string name,
        SceneObject rootObject,
        bool positionRelativeToRoot = false,
        Vector3 offset = default
    );

    /// <summary>Where to search, and for which names.</summary>
    public readonly record struct InParams(
        SceneObject root,
        string namePrefix,
        string searchPath,
        bool stopSearchOnFirst
    );

    /// <summary>An object that has the searched path, and the path or bare name by which it was found.</summary>
    public sealed record FoundItem(SceneObject transform, string name);

    /// <summary>What the search has found, parents before their children.</summary>
    public sealed class Output
    {
        public List<FoundItem> found { get; } = [];

        public bool HasFound => found.Count > 0;
    }
}
