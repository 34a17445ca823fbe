using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws the foam around a board's bubbles, again whenever the number of bubbles changes.</summary>
public sealed class BubbleSlotsBorderRenderer : Component
{
    private LevelSlotsProvider? soapSlotsProvider;
    private int lastBubbleCount;

    public required BorderTilemapRenderer tilemapRenderer { get; init; }

    public void Render(Match3Game game)
    {
        soapSlotsProvider ??= new LevelSlotsProvider(
            game,
            static slot => slot.GetSlotComponent<BubblesPieceBlocker>() is not null
        );
        int count = soapSlotsProvider.CountColoredSlates();
        if (count != lastBubbleCount)
        {
            lastBubbleCount = count;
            tilemapRenderer.ShowBorder(soapSlotsProvider);
        }
    }
}
