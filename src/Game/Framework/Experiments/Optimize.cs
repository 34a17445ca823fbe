using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace VxOptimize;

/// <summary>
/// Finds the variations and values that this player gets in the active experiments. They depend on random numbers from
/// 0 to 99, which are drawn once and saved in the player's record.
/// </summary>
public sealed class Optimize
{
    private const int Buckets = 100;

    /// <summary>Separate from the board's generator: a number drawn during a level must not change the level.</summary>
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

        // False only for records that are too new to be migrated to this version.
        if (Player.version == ConfigBase.instance.initialPlayerVersion)
        {
            MarkAsNewUser();
        }

        SaveData();
    }

    /// <summary>Returns the active experiments in the order of their definition, always in the same list.</summary>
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
    /// Returns the value of this name from the last active experiment that has one, otherwise the default.
    /// </summary>
    public NamedProperty? GetNamedProperty(string? name)
    {
        List<Experiment> experiments = GetActiveExperiments();
        for (int i = experiments.Count - 1; i >= 0; i--)
        {
            Variation? variation = experiments[i].GetActiveVariation(GetUserBucket(experiments[i]));
            if (variation?.GetProperty(name) is { } property)
            {
                return property;
            }
        }

        return experimentsDefinition.defaultProperties.GetProperty(name);
    }

    /// <summary>Returns the player's number for an experiment: the common one, or the experiment's own.</summary>
    public int GetUserBucket(Experiment experiment)
    {
        if (!experiment.useLocalBucket)
        {
            return dataModel.userBucket;
        }

        if (DataOf(experiment) is not { isBucketSet: true })
        {
            // A sync may have replaced the record since, and the new one may have the number.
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
