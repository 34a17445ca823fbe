namespace VxMatch3;

/// <summary>How a level is started: its boards, its boosters, and for test runs who plays and how fast.</summary>
public sealed class Match3GameParams
{
    public LevelDefinition? level;

    /// <summary>The levels of a stage with several boards; empty if only <see cref="level"/> is played.</summary>
    public List<LevelDefinition> levelsList = [];

    /// <summary>All boosters on the board: <see cref="boughtBoosters"/>, and those from a win streak.</summary>
    public List<BoosterConfig> activeBoosters = [];

    /// <summary>The boosters that the player chose. They are used up.</summary>
    public List<BoosterConfig> boughtBoosters = [];
    public Match3GameListener? listener;
    public Match3StagesDB.Stage? stage;

    /// <summary>Simulation steps per frame. More than 1 speeds up a test run.</summary>
    public int iterations = 1;
    public float timeScale = 1f;
    public bool isAIPlayer;

    /// <summary>Whether the automatic player makes every other move at random, like a casual player.</summary>
    public bool isAICasual;
    public bool isAIDebug;

    /// <summary>Whether the board is played without views and sounds.</summary>
    public bool isHudDissabled;

    /// <summary>The index of the stage. Players see it as the level's number, counted from 1.</summary>
    public int levelIndex;
    public bool disableParticles;

    /// <summary>The level of the boosters from a win streak, from 1; 0 for none.</summary>
    public int giftBoosterLevel;
    public bool setRandomSeed;
    public int randomSeed;
    public bool disableBackground;

    public int BoughtBoosterCount(BoosterType boosterType)
    {
        int count = 0;
        foreach (BoosterConfig booster in boughtBoosters)
        {
            if (booster.boosterType == boosterType)
            {
                count++;
            }
        }

        return count;
    }
}
