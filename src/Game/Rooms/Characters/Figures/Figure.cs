using System.Text;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The body of a character: "characters/name.glb" of the assets, whose clips are the gestures.</summary>
public sealed class Figure
{
    private readonly Model model;
    private readonly Dictionary<ModelSurface, ToyLook> looks = [];

    /// <summary>Reads it, on any thread.</summary>
    /// <exception cref="InvalidDataException">The model is missing or broken.</exception>
    public Figure(string name, AssetStore assets)
    {
        this.name = name;
        string file = FileOf(name, assets);
        model = Model.Read(file);
        foreach (ModelSurface surface in model.Surfaces)
        {
            looks[surface] = assets.Data.Parse<ToyLook>(Encoding.UTF8.GetBytes(surface.Extras), file);
        }
    }

    public string name { get; }

    /// <summary>A name may come from a downloaded room, so it must not lead out of the characters' folder.</summary>
    public static bool Exists(string name, AssetStore assets) =>
        name.All(char.IsAsciiLetterOrDigit) && File.Exists(FileOf(name, assets));

    public bool HasGesture(string gesture) => model.FindClip(gesture) is not null;

    public SceneObject Instantiate() => model.Instantiate(surface => looks[surface].ToMaterial());

    private static string FileOf(string name, AssetStore assets) =>
        assets.PathOf($"characters/{name}{Model.Extension}");
}
