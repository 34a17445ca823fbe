namespace Corvella.Cars;

/// <summary>The views of a car that aren't in its own file.</summary>
public sealed class CarSettings
{
    public string carName { get; init; } = "";

    public List<CarCamera.Settings> carCameraSettings { get; init; } = [];

    public CarCamera.Settings? GetSettings(string name) => carCameraSettings.Find(view => view.settingsName == name);
}
