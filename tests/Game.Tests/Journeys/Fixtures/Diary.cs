namespace Corvella.Game.Tests.Journeys;

/// <summary>What a player met on one journey. Stages are counted from 1.</summary>
public sealed class Diary
{
    /// <summary>Every stage is won, and every room and car finished.</summary>
    public bool IsClosed { get; set; }

    public int Games { get; set; }

    /// <summary>The rests between two sittings.</summary>
    public int Nights { get; set; }

    /// <summary>The most wins that it took from one room item or car part to the next.</summary>
    public int MostWinsForAPurchase { get; set; }

    /// <summary>On the way, the wins at the latest purchase.</summary>
    public int WinsWhenAllWasOwned { get; set; }

    /// <summary>The stage of each game in which the moves ran out.</summary>
    public List<int> Losses { get; } = [];

    /// <summary>Those of the losses at which the wallet could pay for more moves.</summary>
    public List<int> AffordableLosses { get; } = [];

    /// <summary>The stage before which the player had no life, each time.</summary>
    public List<int> WaitsForLife { get; } = [];

    /// <summary>For each booster and hammer, the stage before which the player first had one.</summary>
    public Dictionary<string, int> FirstOwned { get; } = [];

    /// <summary>The stage of each booster that was taken along by choice.</summary>
    public List<int> Boosters { get; } = [];

    public List<int> Hammers { get; } = [];

    /// <summary>Every line that was said to the player.</summary>
    public HashSet<string> Heard { get; } = [];

    /// <summary>The warnings and errors of the game's log.</summary>
    public List<string> Complaints { get; } = [];

    public long CoinsLeft { get; set; }

    public long CoinsSpent { get; set; }

    /// <summary>On the player's clock, thinking and waiting included, but not the nights.</summary>
    public TimeSpan Duration { get; set; }
}
