using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Draws the soil under grass, more soil under thick grass, and an outline around buried elements.
/// </summary>
public class HiddenElementBorderRenderer : Component
{
    private List<LevelRendererPair>? levelRendererPairs;

    public BorderTilemapRenderer? holeRenderer { get; init; }
    public required BorderTilemapRenderer level1Renderer { get; init; }
    public required BorderTilemapRenderer level2Renderer { get; init; }
    public bool useHole { get; init; }

    public void Render(Match3Game game)
    {
        levelRendererPairs ??= CreatePairs(game);
        for (int i = 0; i < levelRendererPairs.Count; i++)
        {
            levelRendererPairs[i].Render();
        }
    }

    private List<LevelRendererPair> CreatePairs(Match3Game game)
    {
        List<LevelRendererPair> pairs = [];
        if (useHole && holeRenderer is not null)
        {
            pairs.Add(new LevelRendererPair(new HoleProvider(game), holeRenderer));
        }
        else
        {
            holeRenderer?.Object.SetActive(false);
        }

        pairs.Add(new LevelRendererPair(SlatesFromLevel(game, 1), level1Renderer));
        pairs.Add(new LevelRendererPair(SlatesFromLevel(game, 2), level2Renderer));
        return pairs;
    }

    private static LevelSlotsProvider SlatesFromLevel(Match3Game game, int minLevel) =>
        new(game, slot => slot.GetSlotComponent<SlotColorSlate>() is { } slate && slate.blockerLevel >= minLevel);
}
