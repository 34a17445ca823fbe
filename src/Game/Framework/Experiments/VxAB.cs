using VxOptimize;

namespace Corvella.Framework;

/// <summary>
/// Looks up values that experiments may change. If no value has the name, the caller's default is returned.
/// </summary>
public sealed class VxAB : SingletonInit<VxAB>
{
    private readonly Optimize optimize = new();

    public static int GetInt(string? name, int defaultValue) => Find(name)?.intVal ?? defaultValue;

    public static bool GetBool(string? name, bool defaultValue) => Find(name)?.boolVal ?? defaultValue;

    /// <summary>Returns the property's text even if it is null.</summary>
    public static string? GetString(string? name, string? defaultValue) =>
        Find(name) is { } property ? property.strVal : defaultValue;

    public static List<Experiment> GetActiveExperiments() => instance.optimize.GetActiveExperiments();

    public static Variation? GetVariation(Experiment experiment) =>
        experiment.GetActiveVariation(instance.optimize.GetUserBucket(experiment));

    public override void Init()
    {
        ExperimentsDefinition? definition = ExperimentDefinitionAssetStore.instance?.experimentsDefinition;
        optimize.Init(definition ?? new ExperimentsDefinition());
    }

    private static NamedProperty? Find(string? name) => instance.optimize.GetNamedProperty(name);
}
