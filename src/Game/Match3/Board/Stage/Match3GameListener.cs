namespace VxMatch3;

/// <summary>Is told when a stage starts and ends, for example the screen that started it.</summary>
public interface Match3GameListener
{
    void OnGameComplete(GameCompleteParams completeParams);

    void OnGameStarted(GameStartedParams startedParams);
}
