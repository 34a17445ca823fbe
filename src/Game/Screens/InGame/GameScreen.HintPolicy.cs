using Corvella.Framework;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace VxMatch3;

public sealed partial class GameScreen
{
    /// <summary>The copy of a level that is played: large buried things are cut up, and hints are set to suit the player.</summary>
    public static LevelDefinition? CloneLevelAndApplyChanges(LevelDefinition? level, Match3GameParams gameParams)
    {
        LevelDefinition? copy = level?.Clone();
        copy?.ExchangeBurriedElementsForSmallOnes();
        if (copy != null && VxTest.showAdaptiveShowMatch && gameParams.stage is { } stage)
        {
            AdaptHints(copy, stage.index, stage.difficulty_, stage.timesPlayed);
        }

        return copy;
    }

    /// <summary>Later stages hint sooner and, for who hasn't tried them often, at better moves.</summary>
    private static void AdaptHints(LevelDefinition level, int index, Difficulty difficulty, int timesPlayed)
    {
        bool isHard = difficulty != Difficulty.Normal;
        if (index <= 15 || (isHard && (index < 30 || timesPlayed > 0)) || (index < 30 && timesPlayed > 1))
        {
            return;
        }

        level.suggestMoveSetting = ShowPotentialMatchSetting.FastMedium;
        bool hintsAtGoodMoves = index switch
        {
            < 30 => index % 3 == 0,
            <= 70 => index % 2 == 0 && timesPlayed <= 2,
            _ => timesPlayed <= 2,
        };
        if (hintsAtGoodMoves && level.suggestMoveType == SuggestMoveType.Normal)
        {
            level.suggestMoveType = SuggestMoveType.GoodOnFirstAndLast2;
        }
    }
}
