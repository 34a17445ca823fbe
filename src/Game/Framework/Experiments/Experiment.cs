namespace VxOptimize;

/// <summary>
/// A test of several variations of the game. Each is played by an equal share of the players who take part.
/// </summary>
public sealed class Experiment
{
    public string name { get; set; } = "";

    /// <summary>Identifies the experiment in the player's record.</summary>
    public string guid { get; set; } = "";

    public BucketRange bucketRange { get; set; } = new();

    /// <summary>The attribute of analytics records that names the player's variation; null for none.</summary>
    public string? customDimensionToMark { get; set; }

    /// <summary>Whether only players take part who are new since the experiment began.</summary>
    public bool onlyNewUsers { get; set; }

    /// <summary>Whether further new players can take part. Only matters with <see cref="onlyNewUsers"/>.</summary>
    public bool acceptsNewUsers { get; set; } = true;

    /// <summary>
    /// Whether players get a separate random number for this experiment, so that its groups differ from those of
    /// others.
    /// </summary>
    public bool useLocalBucket { get; set; }

    public bool isArchived { get; set; }

    public List<Variation> variations { get; set; } = [];

    public bool IsActive(Optimize optimize) =>
        !isArchived
        && (!onlyNewUsers || optimize.IsNewUserOnExperiment(this))
        && bucketRange.Contains(optimize.GetUserBucket(this));

    /// <summary>
    /// Returns the variation for a player's number; null if the player doesn't take part. The range is split equally in
    /// whole numbers, and the last variation gets the remainder.
    /// </summary>
    public Variation? GetActiveVariation(int bucket)
    {
        if (!bucketRange.Contains(bucket) || variations.Count == 0)
        {
            return null;
        }

        int step = bucketRange.count / variations.Count;
        int index = step == 0 ? 0 : (bucket - bucketRange.min) / step;
        return variations[Math.Min(index, variations.Count - 1)];
    }
}
