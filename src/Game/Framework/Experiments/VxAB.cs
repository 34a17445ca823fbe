using VxOptimize;

namespace Corvella.Framework;

/// <summary>
/// Finds values that experiments may change, by name. If none is defined, the caller's default is returned.
/// </summary>
public sealed class VxAB : SingletonInit<VxAB>
{
    private readonly Optimize optimize = new();

    public static int GetInt(string? name, int defaultValue) => Find(name)?.intVal ?? defaultValue;

    public static bool GetBool(string? name, bool defaultValue) => Find(name)?.boolVal ?? defaultValue;

    public static string? GetString(string? name, string? defaultValue) =>
        Find(name) is { } property ? property.strVal : defaultValue;

    public static List<Experiment> GetActiveExperiments() => instance.optimize.GetActiveExperiments();

    /// <summary>The variation of an experiment that this player gets.</summary>
    public static Variation? GetVariation(Experiment experiment) =>
        experiment.GetActiveVariation(instance.optimize.GetUserBucket(experiment));

    public override void Init() =>
        optimize.Init(ExperimentDefinitionAssetStore.instance?.experimentsDefinition ?? new ExperimentsDefinition());

    private static NamedProperty? Find(string? name) => instance.optimize.GetNamedProperty(name);
}
