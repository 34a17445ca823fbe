namespace VxMatch3;

/// <summary>Counts the cascades that follow each other within a few seconds; match sounds rise with it.</summary>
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
