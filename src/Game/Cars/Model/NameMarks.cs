using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The words in an object's name by which a modeller says what it is for.</summary>
public static class NameMarks
{
    /// <summary>Neither a part nor a subpart.</summary>
    public const string Ignore = "_ignore";

    /// <summary>Takes taps in place of what is seen, and isn't seen itself.</summary>
    public const string Collider = "_collider";

    /// <summary>Where the piece is dragged to.</summary>
    public const string Handle = "_handle";

    /// <summary>The seat of a nut.</summary>
    public const string Nut = "_nut";

    /// <summary>One of the looks to choose from.</summary>
    public const string Variant = "_variant";

    public const string VariantHandle = "_variant_handle";

    /// <summary>Points to the side from which a door is opened.</summary>
    public const string Rotate = "_rotate";

    /// <summary>The child of that name, which must be there.</summary>
    public static SceneObject Child(this SceneObject node, string name) =>
        node.Children.First(child => child.Name == name);

    public static bool IsMarked(this SceneObject node, string mark) =>
        node.Name.Contains(mark, StringComparison.OrdinalIgnoreCase);
}
