using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>Shows the car in its garage, behind the workshop's controls or a level's board.</summary>
public sealed class GarageView : Component
{
    private readonly CameraPicture picture = new() { SortingOrder = BoardOrder.Backdrop };
    private readonly SceneObject haze = Ui.Node(
        "Haze",
        UiBox.Fill(),
        new Image("ui/white") { Color = Color.FromHex("#FFF4DC40"), SortingOrder = BoardOrder.Backdrop }
    );

    private CarScene? shown;

    public static GarageView Create()
    {
        GarageView view = new();
        _ = Ui.Node("Garage", UiBox.Fill(), view, view.picture, view.haze);
        return view;
    }

    /// <param name="scene">The scene. It must exist as long as it is shown.</param>
    /// <param name="isBackdrop">Whether the picture is paler, so that the pieces of a board stand out.</param>
    public void Show(CarScene scene, bool isBackdrop = false)
    {
        shown = scene;
        picture.Camera = scene.camera.camera;
        haze.SetActive(isBackdrop);
        VxUtil.Show(scene);
        VxUtil.Show(this);
    }

    public void Hide()
    {
        VxUtil.Hide(this);
        VxUtil.Hide(shown);
        shown = null;
        picture.Camera = null;
    }
}
