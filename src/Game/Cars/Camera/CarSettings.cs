namespace Corvella.Cars;

/// <summary>Further views of a car, besides those in the car's own file.</summary>
public sealed class CarSettings
{
    public string carName { get; init; } = "";

    public List<CarCamera.Settings> carCameraSettings { get; init; } = [];

    public CarCamera.Settings? GetSettings(string name) => carCameraSettings.Find(view => view.settingsName == name);
}
