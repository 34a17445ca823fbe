using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The marks in the names of a model's objects. They say what each object is for.</summary>
public static class NameMarks
{
    /// <summary>An object that is neither a part nor a piece.</summary>
    public const string Ignore = "_ignore";

    /// <summary>An invisible shape that takes taps instead of the visible one.</summary>
    public const string Collider = "_collider";

    /// <summary>The point to which the player drags the piece; on a door, the position of its button.</summary>
    public const string Handle = "_handle";

    /// <summary>The position of a nut.</summary>
    public const string Nut = "_nut";

    /// <summary>One of the variants of a piece, from which the player chooses.</summary>
    public const string Variant = "_variant";

    /// <summary>The position of a button for choosing a variant; unused.</summary>
    public const string VariantHandle = "_variant_handle";

    /// <summary>An object whose z axis is the direction in which a door faces.</summary>
    public const string Rotate = "_rotate";

    /// <summary>Finds a child by its name, and throws if there is none.</summary>
    public static SceneObject Child(this SceneObject node, string name) =>
        node.Children.First(child => child.Name == name);

    /// <summary>
    /// Whether an object's name contains a mark. A variant handle is also marked as a variant and as a handle.
    /// </summary>
    public static bool IsMarked(this SceneObject node, string mark) =>
        node.Name.Contains(mark, StringComparison.OrdinalIgnoreCase);
}
