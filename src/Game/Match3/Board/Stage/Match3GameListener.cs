namespace VxMatch3;

/// <summary>Implemented by the screen that starts a stage, to learn of its start and its end.</summary>
public interface Match3GameListener
{
    void OnGameComplete(GameCompleteParams completeParams);

    void OnGameStarted(GameStartedParams startedParams);
}
