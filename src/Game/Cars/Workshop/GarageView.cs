using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>The picture of the car in its garage. It lies under the workshop screen, and stays there under a level's board.</summary>
public sealed class GarageView : Component
{
    private readonly CameraPicture picture = new() { SortingOrder = BoardOrder.Backdrop };
    private readonly SceneObject dusk = Looks.Shade();
    private CarScene? shown;

    public static GarageView Create()
    {
        GarageView view = new();
        view.dusk.Get<Graphic>()!.SortingOrder = BoardOrder.Backdrop;
        _ = Ui.Node("Garage", UiBox.Fill(), view, view.picture, view.dusk);
        return view;
    }

    /// <param name="scene">Lives for as long as it is shown.</param>
    /// <param name="isBackdrop">Dims it, so that it doesn't compete with the pieces of a board.</param>
    public void Show(CarScene scene, bool isBackdrop = false)
    {
        shown = scene;
        picture.Camera = scene.camera.camera;
        dusk.SetActive(isBackdrop);
        VxUtil.Show(scene);
        VxUtil.Show(this);
    }

    public void Hide()
    {
        VxUtil.Hide(this);
        VxUtil.Hide(shown);
        (shown, picture.Camera) = (null, null);
    }
}
