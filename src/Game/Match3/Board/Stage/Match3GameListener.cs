namespace VxMatch3;

/// <summary>Gets a call when a stage starts and when it ends.</summary>
public interface Match3GameListener
{
    void OnGameComplete(GameCompleteParams completeParams);

    void OnGameStarted(GameStartedParams startedParams);
}
