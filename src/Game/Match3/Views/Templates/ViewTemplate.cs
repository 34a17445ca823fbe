using Corvella.Engine;

namespace VxMatch3;

/// <summary>Puts the object tree of a view together: its own place, below it its offsets, below them its scale and its parts.</summary>
internal static class ViewTemplate
{
    /// <param name="name">What the log and the tests call it.</param>
    /// <param name="parts">What is seen.</param>
    /// <param name="components">What drives the view beside its transform.</param>
    public static SceneObject Create(string name, IReadOnlyList<SceneObject> parts, params Component[] components)
    {
        SceneObject attached = new("Attached");
        SceneObject scaler = new("Scaler") { Children = [.. parts, attached] };
        SceneObject offset = new("Offset") { Children = [scaler] };
        SceneObject view = new(name)
        {
            ActiveSelf = false,
            Children = [offset],
            Components = components,
        };
        view.Add(
            new TransformBehaviour
            {
                offsetTransform = offset,
                scalerTransform = scaler,
                childrenContainer = attached,
                destroyWhenRemovedFromGame = true,
                spriteRenderers = AllIn<SpriteRenderer>(scaler),
                clothRenderers = AllIn<SquareClothRenderer>(scaler),
                textRenderers = AllIn<TextRenderer>(scaler),
            }
        );
        return view;
    }

    private static List<T> AllIn<T>(SceneObject part)
        where T : class
    {
        List<T> found = [];
        part.GetAllInChildren(found, includeInactive: true);
        return found;
    }
}
