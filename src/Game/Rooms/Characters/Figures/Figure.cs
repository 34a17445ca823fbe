using System.Text;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The body of a character: a model with a clip for each gesture.</summary>
public sealed class Figure
{
    private readonly Model model;
    private readonly Dictionary<ModelSurface, ToyMaterial> materials = [];

    /// <exception cref="InvalidDataException">The model is missing or broken.</exception>
    public Figure(string name, string file, DataReader reader)
    {
        this.name = name;
        model = Model.Read(file);
        foreach (ModelSurface surface in model.Surfaces)
        {
            // The model's file contains each material as JSON.
            byte[] json = Encoding.UTF8.GetBytes(surface.Extras);
            materials[surface] = reader.Parse<ToyMaterial>(json, file);
        }
    }

    public string name { get; }

    public bool HasGesture(string gesture) => model.FindClip(gesture) is not null;

    public SceneObject Instantiate() => model.Instantiate(surface => materials[surface].ToMaterial());
}
