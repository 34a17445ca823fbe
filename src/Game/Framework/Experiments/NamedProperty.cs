using System.Text.Json.Serialization;
using Corvella.Engine;
using Corvella.Framework;

namespace VxOptimize;

/// <summary>A value that an experiment may change. Only the property for its <see cref="dataType"/> is set.</summary>
public sealed class NamedProperty : IJsonOnDeserialized
{
    public string name { get; set; } = "";

    public NamedPropertyDataType dataType { get; set; }

    public int intVal { get; set; }

    public bool boolVal { get; set; }

    public string? strVal { get; set; }

    public float floatVal { get; set; }

    void IJsonOnDeserialized.OnDeserialized() => DataRule.RequireKnown(name, VxTest.Names);
}
