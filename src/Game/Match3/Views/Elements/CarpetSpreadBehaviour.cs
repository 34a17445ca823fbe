using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws the carpeted cells of a board, with an edge around them.</summary>
public sealed class CarpetSpreadBehaviour : Component
{
    private readonly RendererTilesSlotsProvider slotsProvider = new();

    public IReadOnlyList<TilesBorderRenderer> borderRenderers { get; init; } = [];
    public TilesBorderRenderer? slotsRenderer { get; init; }

    public void Init(Match3Game game, CarpetSpread carpetSpread)
    {
        slotsProvider.game = game;
        slotsProvider.slots = carpetSpread.slots;
    }

    public void RefreshCarpet()
    {
        slotsRenderer?.ShowSlotsOnLevel(slotsProvider);
        for (int i = 0; i < borderRenderers.Count; i++)
        {
            borderRenderers[i].ShowBorderOnLevel(slotsProvider);
        }
    }

    /// <summary>Tells the renderers which cells have carpet.</summary>
    private sealed class RendererTilesSlotsProvider : TilesSlotsProvider
    {
        public Match3Game game = null!;
        public CarpetSpread.SlotData[] slots = [];

        private readonly List<Slot> innerSlots = [];

        public override int MaxSlots => slots.Length;

        public override Vector2 StartPosition(float slotSize) => CenteredStart(game.board.size, slotSize);

        public override Slot GetSlot(IntVector2 position)
        {
            bool hasCarpet = game.board.IsInBoard(position) && slots[game.board.Index(position)].hasCarpet;
            return new Slot(position, hasCarpet);
        }

        public override List<Slot> GetAllSlots()
        {
            innerSlots.Clear();
            for (int i = 0; i < slots.Length; i++)
            {
                if (slots[i].hasCarpet)
                {
                    innerSlots.Add(new Slot(slots[i].position, isOccupied: true));
                }
            }

            return innerSlots;
        }
    }
}
