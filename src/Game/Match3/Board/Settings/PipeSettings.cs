using System.Numerics;
using System.Text.Json.Serialization;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>How pieces travel through portals, and how the pipes look.</summary>
public sealed class PipeSettings : IJsonOnDeserialized
{
    public float gravity { get; set; } = 10f;
    public float maxVelocity { get; set; }
    public float minVelocity { get; set; }

    /// <summary>The highest speed of a piece when it leaves a pipe.</summary>
    public float maxContinueVelocity { get; set; }

    /// <summary>The scale of a piece in a pipe, across its path.</summary>
    public float scale { get; set; } = 0.9f;

    /// <summary>The scale of a piece in a pipe, along its path despite the name.</summary>
    public float orthoScale { get; set; } = 1f;

    /// <summary>The scale of a pipe while a piece passes.</summary>
    public float pipeScale { get; set; } = 1.05f;
    public Vector3 offsetPosition { get; set; }
    public Curve? offsetCurve { get; set; }
    public List<ColorSettings> colorSettings { get; set; } = [];

    void IJsonOnDeserialized.OnDeserialized() =>
        DataRule.Require(
            maxVelocity > 0 && maxVelocity >= minVelocity,
            "pipes need a maxVelocity of minVelocity or more"
        );

    public Color GetColor(int index) =>
        colorSettings.Count == 0 ? Color.White : colorSettings[index % colorSettings.Count].color;

    /// <summary>The colour that the two ends of a portal share.</summary>
    public sealed class ColorSettings
    {
        public Color color { get; set; } = Color.White;
    }
}
