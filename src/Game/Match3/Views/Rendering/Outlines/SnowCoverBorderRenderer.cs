using Corvella.Engine;

namespace VxMatch3;

/// <summary>Draws all snow of a board as one outline.</summary>
public sealed class SnowCoverBorderRenderer : Component
{
    private LevelRendererPair? levelRendererPair;

    public required BorderTilemapRenderer levelRenderer { get; init; }

    public void Render(Match3Game game)
    {
        levelRendererPair ??= new LevelRendererPair(
            new LevelSlotsProvider(game, static slot => slot.GetSlotComponent<SnowCover>() is not null),
            levelRenderer
        );
        levelRendererPair.Render();
    }
}
