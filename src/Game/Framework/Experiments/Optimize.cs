using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace VxOptimize;

/// <summary>
/// Splits the players among the variations of the running experiments, by numbers that are drawn once and kept in the
/// player record, and finds the values that each player gets.
/// </summary>
public sealed class Optimize
{
    private const int Buckets = 100;

    /// <summary>Apart from the generator of the boards: a draw in the middle of a level must not change the level.</summary>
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
        if (Player.version == ConfigBase.instance.initialPlayerVersion)
        {
            MarkAsNewUser();
        }

        SaveData();
    }

    /// <summary>In the order of their definition; the list is the same one at every call.</summary>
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

    /// <summary>The value of the newest active experiment that has one of that name, else the common one.</summary>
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

    /// <summary>The player's number in an experiment: that of all experiments, or one that only this experiment uses.</summary>
    public int GetUserBucket(Experiment experiment)
    {
        if (!experiment.useLocalBucket)
        {
            return dataModel.userBucket;
        }

        if (DataOf(experiment) is not { isBucketSet: true })
        {
            // The record may have come from another machine since, with a number in it.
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
