using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws the foam around a board's bubbles.</summary>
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
        int bubbleCount = soapSlotsProvider.CountColoredSlates();
        if (bubbleCount != lastBubbleCount)
        {
            lastBubbleCount = bubbleCount;
            tilemapRenderer.ShowBorder(soapSlotsProvider);
        }
    }
}
