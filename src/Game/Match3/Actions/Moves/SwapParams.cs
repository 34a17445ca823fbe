namespace VxMatch3;

/// <summary>Where a move or tap came from; matches and powerups place and draw their effects by it.</summary>
public sealed class SwapParams
{
    private Match3Game.InputAffectorExport? export;

    public IntVector2 startPosition { get; set; }

    /// <summary>The second cell of the move; for a tap the tapped cell again.</summary>
    public IntVector2 swipeToPosition { get; set; }

    /// <summary>What the drag preview handed over.</summary>
    public Match3Game.InputAffectorExport affectorExport
    {
        get => export ??= new Match3Game.InputAffectorExport();
        set => export = value;
    }
}
