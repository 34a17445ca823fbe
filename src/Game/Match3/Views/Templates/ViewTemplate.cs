using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Creates the object tree of a view. Its levels are the view, an object for offsets, an object for the scale, and the
/// visible parts.
/// </summary>
internal static class ViewTemplate
{
    /// <param name="name">The view's name in the log and in tests.</param>
    /// <param name="parts">The visible parts.</param>
    /// <param name="components">The view's components besides its <see cref="TransformBehaviour"/>.</param>
    public static SceneObject Create(string name, IReadOnlyList<SceneObject> parts, params Component[] components) =>
        Create(name, parts, components, glow: null, shadow: null);

    /// <summary>Creates the view of a piece that can be a goal. The piece glows while it counts for a goal.</summary>
    /// <param name="shadow">The piece's shadow, if the pictures contain none.</param>
    public static SceneObject CreateForGoal(
        string name,
        IReadOnlyList<SceneObject> parts,
        SceneObject? shadow,
        params Component[] components
    )
    {
        SpriteRenderer light = BoardPictures.Renderer("board/goal-glow", BoardOrder.GoalGlow, width: 1.25f);
        light.IsAdditive = true;
        SceneObject glow = new("Part of goal") { ActiveSelf = false, Components = [light] };
        SceneObject[] allParts = shadow is null ? [glow, .. parts] : [glow, shadow, .. parts];
        return Create(name, allParts, components, glow, shadow);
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
