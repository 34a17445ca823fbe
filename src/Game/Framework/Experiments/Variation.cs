namespace VxOptimize;

/// <summary>A variation of the game that an experiment tests: a set of named values.</summary>
public sealed class Variation
{
    private Dictionary<string, NamedProperty>? propertyDictionary;

    public string name { get; set; } = "";

    /// <summary>The values. If several have the same name, the last one counts.</summary>
    public List<NamedProperty> properties { get; set; } = [];

    public NamedProperty? GetProperty(string? name)
    {
        if (name is null)
        {
            return null;
        }

        propertyDictionary ??= ByName();
        return propertyDictionary.GetValueOrDefault(name);
    }

    private Dictionary<string, NamedProperty> ByName()
    {
        Dictionary<string, NamedProperty> byName = [];
        foreach (NamedProperty property in properties)
        {
            byName[property.name] = property;
        }

        return byName;
    }
}
