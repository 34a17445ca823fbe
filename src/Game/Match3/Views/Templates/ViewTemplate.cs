using Corvella.Engine;

namespace VxMatch3;

/// <summary>Puts the object tree of a view together: its own place, below it its offsets, below them its scale and its parts.</summary>
internal static class ViewTemplate
{
    /// <param name="name">What the log and the tests call it.</param>
    /// <param name="parts">What is seen.</param>
    /// <param name="components">What drives the view beside its transform.</param>
    public static SceneObject Create(string name, IReadOnlyList<SceneObject> parts, params Component[] components) =>
        Create(name, parts, components, null, null);

    /// <summary>The view of a piece that goals can ask for: it lies in a glow for as long as one does.</summary>
    /// <param name="shadow">For a piece whose shadow isn't part of its pictures.</param>
    public static SceneObject Wanted(
        string name,
        IReadOnlyList<SceneObject> parts,
        SceneObject? shadow,
        params Component[] components
    )
    {
        SpriteRenderer light = BoardPictures.Renderer("board/goal-glow", BoardOrder.GoalGlow, 1.25f);
        light.IsAdditive = true;
        SceneObject glow = new("Part of goal") { ActiveSelf = false, Components = [light] };
        return Create(name, shadow is null ? [glow, .. parts] : [glow, shadow, .. parts], components, glow, shadow);
    }

    private static SceneObject Create(
        string name,
        IReadOnlyList<SceneObject> parts,
        Component[] components,
        SceneObject? glow,
        SceneObject? shadow
    )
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
                partOfGoalContainer = glow,
                shadowTransform = shadow,
                destroyWhenRemovedFromGame = true,
                spriteRenderers = scaler.GetAllInChildren<SpriteRenderer>(includeInactive: true),
                clothRenderers = scaler.GetAllInChildren<SquareClothRenderer>(includeInactive: true),
                textRenderers = scaler.GetAllInChildren<TextRenderer>(includeInactive: true),
            }
        );
        return view;
    }
}
