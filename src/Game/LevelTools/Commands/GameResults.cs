using System.Text;

namespace VxMatch3;

/// <summary>The results of the automatic player's games in one level.</summary>
public sealed class GameResults
{
    public string? levelName;
    public int repeats;
    public List<GameResult> gameResults = [];

    /// <summary>Returns a line "moves,games" for each number of moves that games have needed.</summary>
    public string Histogram()
    {
        SortedDictionary<int, int> countGamesPerMoves = [];
        foreach (GameResult result in gameResults)
        {
            countGamesPerMoves[result.numberOfMoves] = countGamesPerMoves.GetValueOrDefault(result.numberOfMoves) + 1;
        }

        StringBuilder text = new();
        foreach ((int moves, int games) in countGamesPerMoves)
        {
            text.Append(moves).Append(',').Append(games).Append('\n');
        }

        return text.ToString();
    }

    public int CountWonWithin(int moves) => gameResults.Count(result => result.budgetNeeded <= moves);

    /// <summary>Returns the share of games that can be won with this number of moves, from 0 to 1.</summary>
    public float ShareWonWithin(int moves) => CountWonWithin(moves) / (float)Math.Max(1, gameResults.Count);

    /// <summary>Returns the number of moves with which this share of games can be won.</summary>
    public int MovesForShare(float share)
    {
        int[] moves = [.. gameResults.Select(static result => result.budgetNeeded).Order()];
        return moves[Math.Clamp((int)MathF.Ceiling(share * moves.Length) - 1, 0, moves.Length - 1)];
    }

    /// <summary>
    /// Returns how many more moves the median lost game needs if a game has this number of moves; 0 if no game is lost.
    /// </summary>
    public int MedianShortfall(int moves)
    {
        int[] lost = [.. gameResults.Select(result => result.budgetNeeded - moves).Where(static n => n > 0).Order()];
        return lost.Length == 0 ? 0 : lost[(lost.Length - 1) / 2];
    }

    /// <summary>The result of one game.</summary>
    public sealed class GameResult
    {
        public int randomSeed;
        public int numberOfMoves;

        /// <summary>How many of the moves can come from pieces that give moves.</summary>
        public int movesGained;

        /// <summary>Whether the game was won. It isn't if it got stuck or took too long.</summary>
        public bool isComplete;
        public GameStats? gameStats;

        /// <summary>Why the game didn't end; null if it did.</summary>
        public string? fault;

        /// <summary>The smallest number of moves with which this game can be won.</summary>
        public int budgetNeeded => isComplete ? numberOfMoves - movesGained : int.MaxValue;
    }
}
