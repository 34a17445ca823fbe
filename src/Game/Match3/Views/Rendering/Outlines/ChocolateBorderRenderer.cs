using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Draws a blanket under baskets that don't move. In the names of this class, "chocolate" means baskets.
/// </summary>
public sealed class ChocolateBorderRenderer : Component
{
    private LevelSlotsProvider? tilesSlotsProvider;

    public required TilesBorderRenderer borderRenderer { get; init; }
    public required TilesBorderRenderer slotsRenderer { get; init; }

    public static bool ShouldBeRenderedForChocolate(Slot slot) =>
        slot.GetSlotComponent<BasketBlocker>() is not null && !slot.isMoving;

    public void DisplayChocolate(Match3Game game)
    {
        bool isAnyShown = false;
        bool isAnyChanged = false;
        List<Slot> slots = game.board.sortedSlotsUpdateList;
        for (int i = 0; i < slots.Count; i++)
        {
            bool isShown = ShouldBeRenderedForChocolate(slots[i]);
            isAnyShown |= isShown;
            isAnyChanged |= isShown != slots[i].wasRenderedForChocolateLastFrame;
            slots[i].wasRenderedForChocolateLastFrame = isShown;
        }

        if (!isAnyChanged)
        {
            return;
        }

        borderRenderer.Object.SetActive(isAnyShown);
        slotsRenderer.Object.SetActive(isAnyShown);
        if (isAnyShown)
        {
            tilesSlotsProvider ??= new LevelSlotsProvider(game, ShouldBeRenderedForChocolate);
            borderRenderer.ShowBorderOnLevel(tilesSlotsProvider);
            slotsRenderer.ShowSlotsOnLevel(tilesSlotsProvider);
        }
    }
}
