namespace VxMatch3;

/// <summary>How a level is started: its boards, its boosters, and for test runs who plays and how fast.</summary>
public sealed class Match3GameParams
{
    public LevelDefinition? level;

    /// <summary>The boards of a stage with several; empty when `level` alone is played.</summary>
    public List<LevelDefinition> levelsList = [];

    /// <summary>All that the board begins with; those of a win streak come on top of the chosen ones.</summary>
    public List<BoosterConfig> activeBoosters = [];

    /// <summary>Those that the player has chosen, and that are used up.</summary>
    public List<BoosterConfig> boughtBoosters = [];
    public Match3GameListener? listener;
    public Match3StagesDB.Stage? stage;

    /// <summary>Simulation steps a frame; above 1 only in accelerated test play.</summary>
    public int iterations = 1;
    public float timeScale = 1f;
    public bool isAIPlayer;

    /// <summary>The automatic player makes every other move at random, like somebody who plays on the side.</summary>
    public bool isAICasual;
    public bool isAIDebug;

    /// <summary>Plays without views and sounds, by the same rules.</summary>
    public bool isHudDissabled;
    public int levelIndex;
    public bool disableParticles;

    /// <summary>The tier of the boosters that wins in a row have brought, from 1; 0 for none.</summary>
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
