namespace Corvella.Engine;

/// <summary>Whether a renderer makes a stencil, or is shown only inside or outside earlier stencils.</summary>
public enum MaskRole
{
    None,

    /// <summary>The renderer is invisible. Its opaque shape is a stencil.</summary>
    Cuts,
    ShowsInside,
    ShowsOutside,
}
