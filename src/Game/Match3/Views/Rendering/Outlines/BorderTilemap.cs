using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// A set of pictures for an outline. Each quarter of a cell shows the first piece whose conditions are met by the cells
/// around.
/// </summary>
public sealed partial class BorderTilemap
{
    private readonly List<SortedTilePiece> sortedTiles = [];

    /// <summary>The pieces, in the order in which they are tried.</summary>
    public IReadOnlyList<TilePiece> tiles { get; init; } = [];

    /// <summary>The size of one picture, as a share of the atlas.</summary>
    public System.Numerics.Vector2 uvSize { get; init; }

    public required Material material { get; init; }

    /// <summary>The pieces that can fill a quarter. The next call changes the returned list.</summary>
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
