namespace VxMatch3;

/// <summary>The cells of a swap or tap, and the effects from its preview.</summary>
public sealed class SwapParams
{
    private Match3Game.InputAffectorExport? export;

    public IntVector2 startPosition { get; set; }

    /// <summary>The second cell of a swap. For a tap, the same as <see cref="startPosition"/>.</summary>
    public IntVector2 swipeToPosition { get; set; }

    public Match3Game.InputAffectorExport affectorExport
    {
        get => export ??= new Match3Game.InputAffectorExport();
        set => export = value;
    }
}
