using Corvella.Engine;
using VxMatch3;

namespace Corvella;

/// <summary>Opens one level as soon as the main scene is there, for whoever works on it.</summary>
public sealed class LevelOpener(string levelName) : Component
{
    protected override void Update()
    {
        Enabled = false;
        NavigationManager screens = NavigationManager.instance!;
        Match3StagesDB.Stage? stage = Match3StagesDB.instance?.GetStageForLevelName("", levelName);
        screens
            .GetObject<GameScreen>()!
            .Show(
                new Match3GameParams
                {
                    level = LevelDB.instance?.Get(levelName),
                    levelsList = stage?.LevelsOfBoards() ?? [],
                    stage = stage,
                    levelIndex = stage?.index ?? 0,
                    listener = screens.GetObject<Match3GameListener>(),
                }
            );
    }
}
