namespace VxMatch3;

/// <summary>
/// The cells of a move or tap, and what its preview has prepared. Matches and powerups place their effects by it.
/// </summary>
public sealed class SwapParams
{
    private Match3Game.InputAffectorExport? export;

    public IntVector2 startPosition { get; set; }

    /// <summary>The second cell of the move; for a tap the tapped cell again.</summary>
    public IntVector2 swipeToPosition { get; set; }

    /// <summary>The effects and lightning that the preview hands over.</summary>
    public Match3Game.InputAffectorExport affectorExport
    {
        get => export ??= new Match3Game.InputAffectorExport();
        set => export = value;
    }
}
