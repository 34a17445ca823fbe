using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>The picture of the car in its garage. It lies under the workshop screen, and stays there under a level's board.</summary>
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

    /// <param name="scene">Lives for as long as it is shown.</param>
    /// <param name="isBackdrop">Pales it, so that it doesn't compete with the pieces of a board.</param>
    public void Show(CarScene scene, bool isBackdrop = false)
    {
        shown = scene;
        picture.Camera = scene.camera.camera;
        haze.SetActive(isBackdrop);
        VxUtil.Show(scene);
        VxUtil.Show(this);
    }

    /// <summary>Shows a new car, and ends when it has been drawn: that takes some frames, which the loading look should cover.</summary>
    public IEnumerator Rehearse(CarScene scene)
    {
        Camera camera = scene.camera.camera;
        camera.MayBeginLate = Host.Current.HasPictures;
        Show(scene);

        // Not for ever: a host may make many steps for each frame.
        for (int step = 0; step < GameClock.StepsPerSecond && camera.MayBeginLate; step++)
        {
            yield return null;
        }
    }

    public void Hide()
    {
        VxUtil.Hide(this);
        VxUtil.Hide(shown);
        (shown, picture.Camera) = (null, null);
    }
}
