namespace VxMatch3;

/// <summary>
/// Counts the rounds of matches since the last move, or since a long pause. Each round raises the pitch of the sounds.
/// </summary>
public sealed class TimedCounter
{
    private const float WindowSeconds = 15f;

    public float timeLeft;
    public int eventCount;

    public void OnUserMadeMove()
    {
        timeLeft = WindowSeconds;
        eventCount = 0;
    }

    public void OnMatchesProcessed()
    {
        timeLeft = WindowSeconds;
        eventCount++;
    }

    public void Update(float deltaTime)
    {
        timeLeft -= deltaTime;
        if (timeLeft > 0f)
        {
            return;
        }

        timeLeft = 0f;
        eventCount = 0;
    }
}
