namespace VxMatch3;

/// <content>Plays the drawn level: by hand, or by the automatic player.</content>
public sealed partial class LevelEditorVisualizer
{
    /// <summary>So fast that every animation is over in one step.</summary>
    private const float TestTimeScale = 10000;

    /// <summary>Plays the level many times.</summary>
    public TestExecutor test { get; } = new();

    /// <summary>How many games a test run has.</summary>
    public int repeatTimes { get; set; } = 10;

    /// <summary>Every game starts from <see cref="randomSeed"/>; otherwise each from a fresh one.</summary>
    public bool setRandomSeed { get; set; }
    public int randomSeed { get; set; }

    /// <summary>Automatic games show no board.</summary>
    public bool isHudDissabled { get; set; } = true;

    /// <summary>Simulation steps that an automatic game on the game screen makes in each frame.</summary>
    public int stepsPerFrame { get; set; } = 1000;

    /// <summary>A test run is played at a person's pace, to be watched.</summary>
    public bool humanVisibleDebug { get; set; }

    public bool isGamePlaying { get; private set; }

    public void PlayGame() =>
        PlayGame(
            new Match3GameParams
            {
                level = level,
                listener = this,
                setRandomSeed = setRandomSeed,
                randomSeed = randomSeed,
            }
        );

    public void PlayGame(Match3GameParams initParams)
    {
        if (initParams.level is not null && NavigationManager.instance?.GetObject<GameScreen>() is { } screen)
        {
            isGamePlaying = true;
            screen.Show(initParams);
        }
    }

    /// <summary>
    /// One game of the automatic player, as fast as it goes. The game doesn't use it: the editor tests by many games at
    /// once.
    /// </summary>
    public void PlayTestGame() => PlayGame(AutomaticGame(this, isWatched: false));

    public void StopGame()
    {
        if (isGamePlaying)
        {
            isGamePlaying = false;
            NavigationManager.instance?.Remove(NavigationManager.instance.GetObject<GameScreen>()!);
        }
    }

    public void Callback_TogglePlay()
    {
        if (isGamePlaying)
        {
            StopGame();
        }
        else
        {
            PlayGame();
        }
    }

    public void PlayMultipleTests() => test.StartTesting(repeatTimes, this);

    public void StopMultipleTests()
    {
        test.StopTesting();
        StopGame();
    }

    public void OnGameStarted(GameStartedParams startedParams) { }

    public void OnGameComplete(GameCompleteParams completeParams) => StopGame();

    /// <summary>The automatic player doesn't follow the tutorial's hand.</summary>
    internal Match3GameParams AutomaticGame(Match3GameListener listener, bool isWatched) =>
        new()
        {
            level = level?.CloneWithoutTutorial(),
            listener = listener,
            isAIPlayer = true,
            isAIDebug = isWatched,
            iterations = isWatched ? 1 : stepsPerFrame,
            timeScale = isWatched ? 1 : TestTimeScale,
            isHudDissabled = !isWatched && isHudDissabled,
            disableParticles = !isWatched,
        };
}
