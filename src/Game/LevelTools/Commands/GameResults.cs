using System.Text;

namespace VxMatch3;

/// <summary>What the automatic player's games of one level came to.</summary>
public sealed class GameResults
{
    public string? levelName;
    public int repeats;
    public List<GameResult> gameResults = [];

    /// <summary>How many games needed how many moves, one "moves,games" a line.</summary>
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

    /// <summary>The share of games won with so many moves, from 0 to 1.</summary>
    public float ShareWonWithin(int moves) => CountWonWithin(moves) / (float)Math.Max(1, gameResults.Count);

    /// <summary>The budget with which this share of games is won.</summary>
    public int MovesForShare(float share)
    {
        int[] moves = [.. gameResults.Select(static result => result.budgetNeeded).Order()];
        return moves[Math.Clamp((int)MathF.Ceiling(share * moves.Length) - 1, 0, moves.Length - 1)];
    }

    /// <summary>How many moves more the median of the games lost with this budget needs; 0 when none is lost.</summary>
    public int MedianShortfall(int moves)
    {
        int[] lost = [.. gameResults.Select(result => result.budgetNeeded - moves).Where(static n => n > 0).Order()];
        return lost.Length == 0 ? 0 : lost[(lost.Length - 1) / 2];
    }

    /// <summary>One game.</summary>
    public sealed class GameResult
    {
        public int randomSeed;
        public int numberOfMoves;

        /// <summary>Moves that pieces on the board gave in time to be used.</summary>
        public int movesGained;

        /// <summary>The game came to its end; one that is stuck or takes too long doesn't.</summary>
        public bool isComplete;
        public GameStats? gameStats;

        /// <summary>What kept the game from its end.</summary>
        public string? fault;

        /// <summary>The smallest budget that wins this game.</summary>
        public int budgetNeeded => isComplete ? numberOfMoves - movesGained : int.MaxValue;
    }
}
