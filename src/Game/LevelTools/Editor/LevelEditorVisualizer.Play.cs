namespace VxMatch3;

/// <summary>Plays the drawn level: by hand, or by the automatic player while the designer watches.</summary>
public sealed partial class LevelEditorVisualizer
{
    /// <summary>Plays the level many times unseen.</summary>
    public TestExecutor test { get; } = new();

    /// <summary>How many games a test run has.</summary>
    public int repeatTimes { get; set; } = 200;

    /// <summary>Every game starts from this seed; 0 for a fresh one each time.</summary>
    public int randomSeed { get; set; }

    public bool isGamePlaying { get; private set; }

    public void PlayGame() => Play(level, new Match3GameParams());

    /// <summary>Shows a game of the automatic player, who doesn't follow the tutorial's hand.</summary>
    public void PlayTestGame() => Play(level?.CloneWithoutTutorial(), new Match3GameParams { isAIPlayer = true });

    public void StopGame()
    {
        if (isGamePlaying)
        {
            isGamePlaying = false;
            NavigationManager.instance?.Pop();
        }
    }

    public void PlayMultipleTests() => test.StartTesting(repeatTimes, this);

    public void StopMultipleTests() => test.StopTesting();

    public void OnGameStarted(GameStartedParams startedParams) { }

    public void OnGameComplete(GameCompleteParams completeParams) => StopGame();

    private void Play(LevelDefinition? played, Match3GameParams initParams)
    {
        if (played is not null && NavigationManager.instance?.GetObject<GameScreen>() is { } screen)
        {
            initParams.level = played;
            initParams.listener = this;
            initParams.setRandomSeed = randomSeed != 0;
            initParams.randomSeed = randomSeed;
            isGamePlaying = true;
            screen.Show(initParams);
        }
    }
}
