using System.Numerics;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>A car's "car.json": all that its model can't say. The README of the cars' folder tells how to write one.</summary>
public sealed class CarDefinition
{
    /// <summary>By the names that the model gives its surfaces.</summary>
    public Dictionary<string, ToyLook> materials { get; init; } = [];

    public List<CarModelInfo.VariantGroup> variantGroups { get; init; } = [];

    /// <summary>The first shows the whole car.</summary>
    public List<View> cameras { get; init; } = [];

    public List<CarPartInfo> parts { get; init; } = [];

    /// <summary>Where the camera stands for a piece of work, and what it looks at.</summary>
    public sealed class View
    {
        public string name { get; init; } = "";

        public Vector3 from { get; init; }

        public Vector3 lookAt { get; init; }

        /// <summary>Upright, in degrees, for a window of 4 by 5.</summary>
        public float fov { get; init; } = 33;
    }
}
