namespace VxOptimize;

/// <summary>All experiments, and the values for players who take part in none.</summary>
public sealed class ExperimentsDefinition
{
    public Variation defaultProperties { get; set; } = new() { name = "Default_Properties" };

    public List<Experiment> experiments { get; set; } = [];
}
