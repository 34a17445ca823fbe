namespace VxMatch3;

/// <content>Plays the drawn level, by hand or with the automatic player.</content>
public sealed partial class LevelEditorVisualizer
{
    /// <summary>With this time scale, every animation ends in one step.</summary>
    private const float TestTimeScale = 10000;

    /// <summary>Plays the level many times.</summary>
    public TestExecutor test { get; } = new();

    /// <summary>The number of games in a test run.</summary>
    public int repeatTimes { get; set; } = 10;

    /// <summary>Whether every game uses <see cref="randomSeed"/>. Otherwise, each game gets a new seed.</summary>
    public bool setRandomSeed { get; set; }
    public int randomSeed { get; set; }

    /// <summary>Whether automatic games are played without showing the board.</summary>
    public bool isHudDissabled { get; set; } = true;

    /// <summary>How many steps an automatic game on the game screen makes in each frame.</summary>
    public int stepsPerFrame { get; set; } = 1000;

    /// <summary>Whether a test run is played at normal speed, so that the designer can watch it.</summary>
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

    /// <summary>Unused: plays one fast game with the automatic player.</summary>
    public void PlayTestGame() => PlayGame(AutomaticGame(listener: this, isWatched: false));

    public void StopGame()
    {
        if (isGamePlaying)
        {
            isGamePlaying = false;
            NavigationManager? screens = NavigationManager.instance;
            screens?.Remove(screens.GetObject<GameScreen>()!);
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

    /// <summary>
    /// Creates the parameters of an automatic game. It has no scripted moves, since the automatic player wouldn't
    /// follow them.
    /// </summary>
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
