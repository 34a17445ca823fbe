namespace Corvella.Engine;

/// <summary>Fades, disables or lets through everything below its object together.</summary>
public sealed class CanvasGroup : Component
{
    /// <summary>Multiplies the opacity of all pictures and texts below.</summary>
    public float Alpha { get; set; } = 1;

    /// <summary>False lets the widgets below take the pointer and do nothing.</summary>
    public bool IsInteractable { get; set; } = true;

    /// <summary>False lets the pointer through to what lies behind.</summary>
    public bool TakesPointer { get; set; } = true;

    /// <summary>The opacity that all groups from an object upwards leave together.</summary>
    public static float AlphaAt(SceneObject at)
    {
        float alpha = 1;
        for (SceneObject? above = at; above is not null; above = above.Parent)
        {
            if (above.Get<CanvasGroup>() is { Enabled: true } group)
            {
                alpha *= group.Alpha;
            }
        }

        return alpha;
    }

    public static bool IsInteractableAt(SceneObject at)
    {
        for (SceneObject? above = at; above is not null; above = above.Parent)
        {
            if (above.Get<CanvasGroup>() is { Enabled: true, IsInteractable: false })
            {
                return false;
            }
        }

        return true;
    }
}
