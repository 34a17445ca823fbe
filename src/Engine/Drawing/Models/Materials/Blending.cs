namespace Corvella.Engine;

/// <summary>How a model's colour meets what was drawn behind it.</summary>
public enum Blending
{
    /// <summary>Takes its place, and hides whatever is drawn behind it later.</summary>
    Solid,

    /// <summary>Is laid over it, premultiplied, and hides nothing: glass and shadows.</summary>
    Sheer,

    /// <summary>Rubs it out by its opacity, so that what lies under the camera's picture shows there.</summary>
    Erasing,
}
