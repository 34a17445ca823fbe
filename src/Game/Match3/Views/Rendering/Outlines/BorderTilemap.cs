using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// A set of pictures from which an outline is put together: for each quarter of a cell the first piece is taken whose
/// conditions on the cells around hold.
/// </summary>
public sealed partial class BorderTilemap
{
    private readonly List<SortedTilePiece> sortedTiles = [];

    /// <summary>In the order in which they are tried.</summary>
    public IReadOnlyList<TilePiece> tiles { get; init; } = [];

    /// <summary>Size of one picture of the atlas, as a part of it.</summary>
    public System.Numerics.Vector2 uvSize { get; init; }

    public required Material material { get; init; }

    /// <summary>The pieces that may stand in a quarter. The same list serves every call.</summary>
    public List<SortedTilePiece> SortedTilesForTilePosition(TilePosition position)
    {
        sortedTiles.Clear();
        for (int i = 0; i < tiles.Count; i++)
        {
            for (int j = 0; j < tiles[i].positions.Count; j++)
            {
                if (tiles[i].positions[j].position == position)
                {
                    sortedTiles.Add(new SortedTilePiece(tiles[i], tiles[i].positions[j]));
                }
            }
        }

        return sortedTiles;
    }

    public static TilePosition TilePositionFromOffset(IntVector2 offset) =>
        (offset.x, offset.y) switch
        {
            (0, 0) => TilePosition.BottomLeft,
            (1, 0) => TilePosition.BottomRight,
            (1, 1) => TilePosition.TopRight,
            _ => TilePosition.TopLeft,
        };

    /// <summary>A piece together with the quarter that it was found for.</summary>
    public readonly record struct SortedTilePiece(TilePiece tilePiece, TilePiece.PositionDefinition positionDefinition);
}
