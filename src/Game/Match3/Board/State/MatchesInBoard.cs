namespace VxMatch3;

/// <summary>Counts the matches that one move has set off; the score popups turn the count into a combo.</summary>
public sealed class MatchesInBoard
{
    public int currentMove;
    public int matchesCount;

    public void AddMatch(int move)
    {
        if (move == currentMove)
        {
            matchesCount++;
            return;
        }

        Reset(move);
    }

    public void Reset(int move)
    {
        currentMove = move;
        matchesCount = 1;
    }
}
