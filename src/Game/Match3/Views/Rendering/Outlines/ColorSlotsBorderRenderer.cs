using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws tiles and a border around the cells that hold a slate, anew whenever their number changes.</summary>
public sealed class ColorSlotsBorderRenderer : Component
{
    private BoardSlotsProvider? slates;
    private int lastColoredSlates = -1;

    public IReadOnlyList<TilesBorderRenderer> borderRenderer { get; init; } = [];

    public IReadOnlyList<TilesBorderRenderer> slotsRenderer { get; init; } = [];

    public void DisplayChocolate(Match3Game game)
    {
        slates ??= new BoardSlotsProvider(game, static slot => slot.hasColorSlate);
        int count = slates.Count();
        if (count == lastColoredSlates)
        {
            return;
        }

        lastColoredSlates = count;
        foreach (TilesBorderRenderer border in borderRenderer)
        {
            border.Object.SetActive(count > 0);
            border.ShowBorderOnLevel(slates);
        }

        foreach (TilesBorderRenderer tiles in slotsRenderer)
        {
            tiles.Object.SetActive(count > 0);
            tiles.ShowSlotsOnLevel(slates);
        }
    }
}
