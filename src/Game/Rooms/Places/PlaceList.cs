using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>The rooms or the cars in the order of play. At most one of a list is in memory.</summary>
public abstract class PlaceList<TPlace>
    where TPlace : Place
{
    private (TPlace Place, SceneLoading Scene)? coming;

    /// <summary>Those that can be played, in order; never empty.</summary>
    protected abstract List<TPlace> Playable { get; }

    protected TPlace Selected => Playable[Math.Clamp(RoomsBackend.instance.selectedRoomIndex, 0, Playable.Count - 1)];

    public int IndexOf(TPlace place) => Playable.IndexOf(place);

    /// <summary>The first is always open, and each other once the one before it is passed.</summary>
    public bool IsOpen(TPlace place) => IndexOf(place) is var index && (index <= 0 || Playable[index - 1].isPassed);

    /// <summary>The index of the place that the player works on, or of the last where all is done.</summary>
    public int LastOpen() =>
        Playable.FindIndex(static place => !place.isPassed) is >= 0 and var index ? index : Playable.Count - 1;

    /// <summary>A save from another device, or one that was reset, may name a place that isn't open here.</summary>
    public void SelectOpen()
    {
        while (!IsOpen(Selected) && !ConfigBase.instance.debug)
        {
            RoomsBackend.instance.selectedRoomIndex = IndexOf(Selected) - 1;
        }
    }

    /// <summary>Gives back the memory of whichever is loaded.</summary>
    public void Unload()
    {
        foreach (TPlace place in Playable)
        {
            if (place.loadedScene is { } scene)
            {
                Host.Current.Scenes.Unload(scene);
                place.loadedScene = null;
            }
        }
    }

    /// <summary>None after the last; the first after one that isn't in the list.</summary>
    protected TPlace? After(TPlace place) => Playable.ElementAtOrDefault(IndexOf(place) + 1);

    /// <summary>Unloads what is loaded, the place itself too, and loads it; it failed when it has no root afterwards.</summary>
    protected IEnumerator Load(TPlace place, LoadPlaceRequest request)
    {
        // A load that its screen gave up comes in all the same, and would stay in memory unseen.
        while (IsSceneComing())
        {
            yield return null;
        }

        Host host = Host.Current;
        bool leavesGarbage = host.HasPictures && Playable.Exists(static other => other.isSceneLoaded);
        Unload();
        if (leavesGarbage)
        {
            // Now, when nothing moves; left to itself the collector lets ten old rooms pile up, and then stops a level.
            yield return null;
            yield return null;
            GC.Collect();
        }

        PackageJob? package = place.sceneName == "" ? host.Packages.Fetch(place.assetBundleURL) : null;
        while (package is not null && package.Step())
        {
            request.progress = package.Progress;
            yield return null;
        }

        if ((package is null ? host.Assets.PathOf(place.sceneName) : package.Folder) is { } folder)
        {
            host.Scenes.Define(place.name, scene => place.Build(scene, folder));
            SceneLoading loading = host.Scenes.Load(place.name, beside: true)!;
            coming = (place, loading);
            while (IsSceneComing())
            {
                request.progress = loading.Progress;
                yield return null;
            }
        }

        if (package is not null && place.rootTransform is null)
        {
            host.Log.Error($"The package of {place.name} is of no use. {package.Error}");
            host.Packages.Forget(place.assetBundleURL);
            request.isError = true;
        }

        request.isDone = true;
    }

    private bool IsSceneComing()
    {
        if (coming is ({ } place, { IsDone: true } loading))
        {
            place.loadedScene = loading.Scene;
            coming = null;
        }

        return coming is not null;
    }
}
