using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace VxOptimize;

/// <summary>
/// Finds this player's values in the active experiments. They depend on the player's bucket, a random number from 0 to
/// 99 that is drawn once.
/// </summary>
public sealed class Optimize
{
    private const int Buckets = 100;

    /// <summary>Separate from the board's generator, so that drawing a bucket can't change a level.</summary>
    private readonly RandomSource random = new(Host.Current.Random.Seed);

    private readonly List<Experiment> activeExperiments = [];
    private ExperimentsDefinition experimentsDefinition = new();
    private ExperimentsData dataModel = new();

    private static PlayerModel Player => VxPlayerSettings.instance.Model;

    public void Init(ExperimentsDefinition experimentsDefinition)
    {
        this.experimentsDefinition = experimentsDefinition;
        if (Player.experiments is { isUserBucketSet: true } known)
        {
            dataModel = known;
            return;
        }

        dataModel = new ExperimentsData { userBucket = DrawBucket(), isUserBucketSet = true };

        // Older records were updated when they were loaded, so other versions are newer.
        bool isFromNewerGame = Player.version != ConfigBase.instance.initialPlayerVersion;
        if (!isFromNewerGame)
        {
            MarkAsNewUser();
        }

        SaveData();
    }

    /// <summary>Returns the experiments that the player takes part in. The next call changes the list.</summary>
    public List<Experiment> GetActiveExperiments()
    {
        activeExperiments.Clear();
        foreach (Experiment experiment in experimentsDefinition.experiments)
        {
            if (experiment.IsActive(this))
            {
                activeExperiments.Add(experiment);
            }
        }

        return activeExperiments;
    }

    /// <summary>
    /// Returns a value from the last active experiment that sets it, or else from the default properties.
    /// </summary>
    public NamedProperty? GetNamedProperty(string? name)
    {
        List<Experiment> experiments = GetActiveExperiments();
        for (int i = experiments.Count - 1; i >= 0; i--)
        {
            int bucket = GetUserBucket(experiments[i]);
            Variation? variation = experiments[i].GetActiveVariation(bucket);
            if (variation?.GetProperty(name) is { } property)
            {
                return property;
            }
        }

        return experimentsDefinition.defaultProperties.GetProperty(name);
    }

    /// <summary>Returns the player's bucket for an experiment: the common bucket, or the experiment's own.</summary>
    public int GetUserBucket(Experiment experiment)
    {
        if (!experiment.useLocalBucket)
        {
            return dataModel.userBucket;
        }

        bool isBucketKnown = DataOf(experiment) is { isBucketSet: true };
        if (!isBucketKnown)
        {
            // A sync may have replaced the record, and the new record may have the bucket.
            dataModel = Player.experiments ?? dataModel;
        }

        ExperimentsData.ExperimentData data = GetOrCreateData(experiment);
        if (!data.isBucketSet)
        {
            data.userBucket = DrawBucket();
            data.isBucketSet = true;
            SaveData();
        }

        return data.userBucket;
    }

    public bool IsNewUserOnExperiment(Experiment experiment) => DataOf(experiment) is { isNewUserOnExperiment: true };

    private int DrawBucket() => random.Range(0, Buckets);

    private void MarkAsNewUser()
    {
        foreach (Experiment experiment in experimentsDefinition.experiments)
        {
            if (experiment.acceptsNewUsers)
            {
                GetOrCreateData(experiment).isNewUserOnExperiment = true;
            }
        }
    }

    private ExperimentsData.ExperimentData? DataOf(Experiment experiment)
    {
        foreach (ExperimentsData.ExperimentData data in dataModel.experiments ?? [])
        {
            if (data.guid == experiment.guid)
            {
                return data;
            }
        }

        return null;
    }

    private ExperimentsData.ExperimentData GetOrCreateData(Experiment experiment)
    {
        if (DataOf(experiment) is { } known)
        {
            return known;
        }

        ExperimentsData.ExperimentData added = new() { guid = experiment.guid };
        (dataModel.experiments ??= []).Add(added);
        return added;
    }

    private void SaveData()
    {
        Player.experiments = dataModel;
        VxPlayerSettings.instance.Save();
    }
}
