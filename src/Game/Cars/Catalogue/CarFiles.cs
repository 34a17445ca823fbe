using Corvella.Engine;

namespace Corvella.Cars;

/// <summary>The content of a car's two files.</summary>
public sealed record CarFiles(CarDefinition Definition, Model Model)
{
    public const string DefinitionFile = "car.json";

    /// <summary>Reads and checks a car's files. Can be called on any thread.</summary>
    /// <exception cref="InvalidDataException">The car is broken; the message names file, line and reason.</exception>
    public static CarFiles Read(string folder, AssetStore assets, WorkshopKit kit)
    {
        string file = Path.Combine(folder, DefinitionFile);
        CarFiles car = new(
            assets.Data.Read<CarDefinition>(file),
            Model.Read(Path.Combine(folder, "car" + Model.Extension))
        );
        string[] faults = [.. new CarCheck(car, kit.clearRadius).Faults().Select(fault => fault.In(file))];
        return faults.Length == 0 ? car : throw new InvalidDataException(string.Join('\n', faults));
    }
}
