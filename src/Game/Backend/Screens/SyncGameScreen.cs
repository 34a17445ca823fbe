using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;
using static Corvella.Backend.VxServerRequestsBackend;

namespace Corvella.Backend;

/// <summary>Covers the game while it asks the server whether another computer is ahead, or signs the player in.</summary>
public sealed partial class SyncGameScreen : Component
{
    /// <summary>Seconds after which the player gets the game back, answer or not.</summary>
    private const float LongestSync = 4;

    private readonly Image fillImage = Looks.BarFill(1.3f);
    private readonly Label title = new("", TextStyles.Raised(88, Palette.DeepBlue));
    private readonly FrameRoutine action = new();

    public static SyncGameScreen? instance => NavigationManager.instance?.GetObject<SyncGameScreen>();

    public void SynchronizeNow() => Show("Saving your game", Synchronize());

    /// <summary>Syncs behind whatever is shown.</summary>
    public static void SynchronizeUnseen()
    {
        StartSync();
        VxSnapshotCloudSync.StopSyncNeeded();
    }

    public void LoginToFacebook(string userId) => Login(facebookId: userId, appleId: "");

    public void LoginToApple(string userId) => Login(facebookId: "", appleId: userId);

    protected override void Update() => action.Step();

    /// <summary>Returns a way to ask whether the sync is over. Its answer is dealt with even if nobody waits any more.</summary>
    private static Func<bool> StartSync()
    {
        // The permission is saved through the sync, which makes this an upload: also what was played unsynced goes out.
        VxPlayerSettings.instance.canCloudSync = true;
        VxSnapshotCloudSync? sync = VxSnapshotCloudSync.active;
        bool isOver = sync is null;
        sync?.SynchronizeNow(request =>
        {
            isOver = true;
            sync.HandleSyncRequestResult(request);
        });
        return () => isOver;
    }

    private void Login(string facebookId, string appleId)
    {
        VxPlayerSettings player = VxPlayerSettings.instance;
        (player.Model.facebookPlayerId, player.Model.applePlayerId) = (facebookId, appleId);
        player.Save();

        // In the same step, so that no reply for the former player is taken for the new one's.
        VxServerRequestsBackend.instance!.ResetCache();
        Show("Signing in", Login());
    }

    private void Show(string text, IEnumerator routine)
    {
        title.Text = text;
        fillImage.Fill = 0;
        action.Start(routine);
        if (NavigationManager.instance is { } stack && !stack.IsOnStack(this))
        {
            stack.Push(this);
        }
    }

    private IEnumerator Synchronize()
    {
        Func<bool> isOver = StartSync();
        for (float time = 0; time < LongestSync && !isOver(); time += Host.Current.Clock.UnscaledDelta)
        {
            fillImage.Fill = time / LongestSync;
            yield return null;
        }

        // Before leaving, or the home screen would send the player back here at once.
        VxSnapshotCloudSync.StopSyncNeeded();
        fillImage.Fill = 1;
        NavigationManager.instance?.Remove(this);
    }

    private IEnumerator Login()
    {
        IdRequest request = new();
        VxServerRequestsBackend.instance!.ExecuteRequest(request, null);
        while (request.status == ServerRequest.RequestStatus.NotSent)
        {
            fillImage.Fill = request.progress;
            yield return null;
        }

        fillImage.Fill = 1;

        // A server that has just kept silent would keep the player here for two more time limits.
        for (Func<bool> isOver = StartSync(); request.isSuccess && !isOver(); )
        {
            yield return null;
        }

        Dialog.instance?.Show(
            request.isSuccess ? "Login success" : "Login failed",
            "OK",
            _ => NavigationManager.instance?.PopThrough(this)
        );
    }
}
