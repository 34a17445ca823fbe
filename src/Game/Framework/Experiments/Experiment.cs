namespace VxOptimize;

/// <summary>A trial of several variations of the game, each played by an equal share of the players in it.</summary>
public sealed class Experiment
{
    public string name { get; set; } = "";

    /// <summary>By this the player record remembers the experiment.</summary>
    public string guid { get; set; } = "";

    public BucketRange bucketRange { get; set; } = new();

    /// <summary>The attribute that analytics records carry for this experiment; none if null.</summary>
    public string? customDimensionToMark { get; set; }

    /// <summary>Leaves out whoever played before the experiment began.</summary>
    public bool onlyNewUsers { get; set; }

    public bool acceptsNewUsers { get; set; } = true;

    /// <summary>Draws a number of its own for each player, so that its groups don't match those of other experiments.</summary>
    public bool useLocalBucket { get; set; }

    public bool isArchived { get; set; }

    public List<Variation> variations { get; set; } = [];

    public bool IsActive(Optimize optimize) =>
        !isArchived
        && (!onlyNewUsers || optimize.IsNewUserOnExperiment(this))
        && bucketRange.Contains(optimize.GetUserBucket(this));

    /// <summary>The range is cut into equal parts in whole numbers; what remains belongs to the last variation.</summary>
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
