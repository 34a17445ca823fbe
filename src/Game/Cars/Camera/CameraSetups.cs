using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The named views of one car.</summary>
public sealed class CameraSetups : Component
{
    public List<CarCamera.Settings> cameraSettings { get; } = [];

    /// <summary>The car's name in <see cref="CarsDB"/>.</summary>
    public string roomName { get; init; } = "";

    public CarCamera.Settings? GetCarCamera(string cameraName) =>
        cameraSettings.Find(view => view.settingsName == cameraName)
        ?? CarsDB.instance.GetCarCamera(roomName, cameraName);

    /// <summary>Creates a view from each child with <see cref="CameraSettings"/>, and hides the children.</summary>
    public void LoadFromTransforms()
    {
        cameraSettings.Clear();
        foreach (SceneObject child in Object.Children)
        {
            child.SetActive(false);
            if (child.Get<CameraSettings>()?.LoadSettings() is { } view)
            {
                cameraSettings.Add(view with { originalTransform = child });
            }
        }
    }

    public void HideAllCameras() => cameraSettings.ForEach(static view => VxUtil.Hide(view.originalTransform));
}
