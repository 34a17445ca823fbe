namespace Corvella.Engine;

/// <summary>How a model's colour mixes with the picture behind it.</summary>
public enum Blending
{
    /// <summary>Replaces the picture behind it, and hides everything that is drawn behind it later.</summary>
    Solid,

    /// <summary>
    /// Lets the picture behind it shine through, and hides nothing, as glass and shadows do. Its colour is
    /// premultiplied.
    /// </summary>
    Sheer,

    /// <summary>
    /// Erases the picture behind it by its opacity, so that the interface under the camera's picture is seen there.
    /// </summary>
    Erasing,
}
