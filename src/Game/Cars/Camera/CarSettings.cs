namespace Corvella.Cars;

/// <summary>Views that the catalogue adds to those which a car brings along.</summary>
public sealed class CarSettings
{
    public string carName { get; init; } = "";

    public List<CarCamera.Settings> carCameraSettings { get; init; } = [];

    public CarCamera.Settings? GetSettings(string name) => carCameraSettings.Find(view => view.settingsName == name);
}
