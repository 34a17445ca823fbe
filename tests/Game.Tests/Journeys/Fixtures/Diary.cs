namespace Corvella.Game.Tests.Journeys;

/// <summary>Records what happened to a player on one journey. Stages are counted from 1.</summary>
public sealed class Diary
{
    /// <summary>Whether every stage is won, and every room and car finished.</summary>
    public bool IsClosed { get; set; }

    public int Games { get; set; }

    /// <summary>How often the player has stopped until the next day.</summary>
    public int Nights { get; set; }

    /// <summary>The most wins that it took from one room item or car part to the next.</summary>
    public int MostWinsForAPurchase { get; set; }

    /// <summary>
    /// How many stages were won at the latest purchase. After the journey, that is the last purchase of all.
    /// </summary>
    public int WinsWhenAllWasOwned { get; set; }

    /// <summary>The stage of each game in which the moves ran out.</summary>
    public List<int> Losses { get; } = [];

    /// <summary>The stage of each loss at which the player could pay for more moves.</summary>
    public List<int> AffordableLosses { get; } = [];

    /// <summary>The next stage, each time that the player had no life left.</summary>
    public List<int> WaitsForLife { get; } = [];

    /// <summary>
    /// For each kind of booster and hammer, the player's next stage at the time when the first was owned.
    /// </summary>
    public Dictionary<string, int> FirstOwned { get; } = [];

    /// <summary>The stage of each booster that the player took into a level.</summary>
    public List<int> Boosters { get; } = [];

    /// <summary>The stage of each hammer that the player used.</summary>
    public List<int> Hammers { get; } = [];

    /// <summary>Every line that was said to the player.</summary>
    public HashSet<string> Heard { get; } = [];

    /// <summary>The warnings and errors of the game's log, except that there is no sound device.</summary>
    public List<string> Complaints { get; } = [];

    public long CoinsLeft { get; set; }

    public long CoinsSpent { get; set; }

    /// <summary>The player's time. It includes thinking and waiting, but not the nights.</summary>
    public TimeSpan Duration { get; set; }
}
