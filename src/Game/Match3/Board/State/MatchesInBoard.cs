namespace VxMatch3;

/// <summary>Counts the matches that one move has caused. The score of each match grows with the count.</summary>
public sealed class MatchesInBoard
{
    public int currentMove;

    /// <summary>The number of the next match of the move, counted from 1.</summary>
    public int matchesCount;

    public void AddMatch(int move)
    {
        if (move == currentMove)
        {
            matchesCount++;
            return;
        }

        // Only a safeguard: each move calls Reset.
        Reset(move);
    }

    public void Reset(int move)
    {
        currentMove = move;
        matchesCount = 1;
    }
}
