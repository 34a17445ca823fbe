using Corvella.Engine;

namespace VxMatch3;

public sealed partial class BorderTilemap
{
    /// <summary>One picture of the set, and the quarters of a cell that it can fill.</summary>
    public sealed class TilePiece
    {
        public IReadOnlyList<PositionDefinition> positions { get; init; } = [];

        /// <summary>The picture's column (x) and row (y) in the atlas.</summary>
        public IntVector2 rowColumnInTileMap { get; init; }

        public Rect UvRect(BorderTilemap tilemap) =>
            new(
                tilemap.uvSize.X * rowColumnInTileMap.x,
                tilemap.uvSize.Y * rowColumnInTileMap.y,
                tilemap.uvSize.X,
                tilemap.uvSize.Y
            );

        /// <summary>A quarter of a cell that the piece can fill, and the conditions for that.</summary>
        public sealed class PositionDefinition
        {
            public TilePosition position { get; init; }
            public IReadOnlyList<Condition> conditions { get; init; } = [];

            /// <summary>The rectangles to draw; without any, the whole picture fills the quarter.</summary>
            public IReadOnlyList<DrawableRect> drawableRects { get; init; } = [];

            public bool IsMet(TilesSlotsProvider provider, IntVector2 cell)
            {
                for (int i = 0; i < conditions.Count; i++)
                {
                    bool isOccupied = QuadMeshRenderer.IsOccupiedSlot(provider, cell + conditions[i].offset);
                    if (isOccupied != (conditions[i].conditionEnum == ConditionEnum.Full))
                    {
                        return false;
                    }
                }

                return true;
            }
        }

        /// <summary>Requires a cell near the drawn one to be full or empty.</summary>
        public readonly record struct Condition(IntVector2 offset, ConditionEnum conditionEnum);

        /// <summary>
        /// A rectangle in cells, measured from the cell's middle, and the part of the atlas that it shows.
        /// </summary>
        public readonly record struct DrawableRect(Rect localImageRect, Rect uvRect);

        /// <summary>The two states of a cell.</summary>
        public enum ConditionEnum
        {
            Full = 0,
            Empty = 1,
        }
    }
}
