using System.Numerics;

namespace Corvella.Engine;

/// <summary>Finds the topmost widget at a point of the window.</summary>
internal sealed class TargetFinder
{
    private readonly List<Camera> cameras = [];
    private int camerasVersion = -1;
    private PointerTarget? best;
    private (int Layer, int Order) bestPlace;

    public PointerTarget? Find(Vector2 screen, out Camera? camera)
    {
        SceneList scenes = Host.Current.Scenes;
        GatherCameras(scenes);
        for (int i = cameras.Count - 1; i >= 0; i--)
        {
            camera = cameras[i];
            Vector3 world = camera.ScreenToWorld(screen);
            best = null;
            foreach (Scene scene in scenes.Loaded)
            {
                Search(scene.RootList, world, camera.LayerMask, lift: 0);
            }

            Search(scenes.Kept.RootList, world, camera.LayerMask, lift: 0);
            if (best is not null)
            {
                return best;
            }
        }

        camera = null;
        return null;
    }

    /// <summary>Lists the cameras that draw into the window, in drawing order.</summary>
    private void GatherCameras(SceneList scenes)
    {
        if (camerasVersion == scenes.OrderVersion)
        {
            return;
        }

        camerasVersion = scenes.OrderVersion;
        cameras.Clear();
        foreach (Camera camera in scenes.FindAll<Camera>())
        {
            if (camera is { IsRunning: true, LooksAtWindow: true })
            {
                int at = cameras.Count;
                while (at > 0 && cameras[at - 1].Order > camera.Order)
                {
                    at--;
                }

                cameras.Insert(at, camera);
            }
        }
    }

    private void Search(List<SceneObject> objects, Vector3 world, uint layers, int lift)
    {
        foreach (SceneObject at in objects)
        {
            bool takesPointer =
                at.ActiveInTree && !IsCutOff(at, world) && at.Get<CanvasGroup>() is not { TakesPointer: false };
            if (takesPointer)
            {
                int liftHere = lift + (at.Get<Overlay>() is { IsRunning: true } overlay ? overlay.Layers : 0);
                Try(at, world, layers, liftHere);
                Search(at.ChildList, world, layers, liftHere);
            }
        }
    }

    private void Try(SceneObject at, Vector3 world, uint layers, int lift)
    {
        bool isShown = ((layers >> at.Layer) & 1) != 0;
        if (!isShown || at.Get<PointerTarget>() is not { IsRunning: true } target)
        {
            return;
        }

        if (at.Get<UiBox>()?.Contains(world) != true)
        {
            return;
        }

        // Widgets with the same layer and order are drawn in the order of the tree, so the last one is on top.
        Renderer? look = at.Get<Renderer>();
        (int, int) place = ((look?.SortingLayer ?? 0) + lift, look?.SortingOrder ?? 0);
        if (best is null || place.CompareTo(bestPlace) >= 0)
        {
            best = target;
            bestPlace = place;
        }
    }

    private static bool IsCutOff(SceneObject at, Vector3 world)
    {
        if (at.Get<RectangleMask>() is not { IsRunning: true } mask)
        {
            return false;
        }

        Vector3 local = at.ToLocal(world);
        return !mask.Frame.Contains(new Vector2(local.X, local.Y));
    }
}
