namespace Corvella.Engine;

/// <summary>What a renderer has to do with the stencil that shapes cut for what is drawn after them.</summary>
public enum MaskRole
{
    None,

    /// <summary>Isn't seen itself: its opaque shape is the stencil.</summary>
    Cuts,
    ShowsInside,
    ShowsOutside,
}
