using System.Collections;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>Covers the game while it asks the server whether another computer is ahead, or signs the player in.</summary>
public sealed partial class SyncGameScreen : Component
{
    /// <summary>Seconds after which the player gets the game back, answer or not.</summary>
    private const float LongestSync = 4;

    /// <summary>Seconds within which a good server answers, and nothing needs to be covered.</summary>
    private const float Patience = 0.5f;

    private readonly Image fillImage = Looks.BarFill(1.3f);
    private readonly Label title = new("", TextStyles.Raised(88, Palette.DeepBlue));
    private readonly FrameRoutine action = new();

    public static SyncGameScreen? instance => NavigationManager.instance?.GetObject<SyncGameScreen>();

    /// <summary>Syncs, and covers the game if that takes long.</summary>
    /// <param name="mayCover">Asked just before; null for always.</param>
    public void SynchronizeNow(Func<bool>? mayCover = null)
    {
        Func<bool> isOver = StartSync();

        // Or the home screen would ask again whenever it shows.
        VxSnapshotCloudSync.StopSyncNeeded();
        Run(CoverIfSlow(isOver, mayCover));
    }

    /// <summary>Syncs behind whatever is shown.</summary>
    public static void SynchronizeUnseen()
    {
        StartSync();
        VxSnapshotCloudSync.StopSyncNeeded();
    }

    public void LoginToFacebook(string userId) => Login(new AccountChange(facebookId: userId, appleId: ""));

    public void LoginToApple(string userId) => Login(new AccountChange(facebookId: "", appleId: userId));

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

    private void Login(AccountChange change) => Show("Signing in", DoLogin(change));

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

    private IEnumerator CoverIfSlow(Func<bool> isOver, Func<bool>? mayCover)
    {
        for (float time = 0; time < Patience && !isOver(); time += Host.Current.Clock.UnscaledDelta)
        {
            yield return null;
        }

        if (!isOver() && mayCover?.Invoke() != false)
        {
            Show("Saving your game", Synchronize(isOver));
        }
    }

    private IEnumerator Synchronize(Func<bool> isOver)
    {
        for (float time = Patience; time < LongestSync && !isOver(); time += Host.Current.Clock.UnscaledDelta)
        {
            fillImage.Fill = time / LongestSync;
            yield return null;
        }

        VxSnapshotCloudSync.StopSyncNeeded();
        fillImage.Fill = 1;
        NavigationManager.instance?.Remove(this);
    }

    /// <summary>Nobody knows how long a server takes: the bar is always on its way, and never there too early.</summary>
    private IEnumerator DoLogin(AccountChange change)
    {
        float time = 0;
        for (IEnumerator signingIn = Routine.Of(change.Run()); signingIn.MoveNext(); )
        {
            time += Host.Current.Clock.UnscaledDelta;
            fillImage.Fill = time / (time + 1);
            yield return null;
        }

        fillImage.Fill = 1;
        Dialog.instance?.Show(
            change.isSuccess ? "Login success" : "Signing in didn't work. Please try again later.",
            "OK",
            _ => NavigationManager.instance?.PopThrough(this)
        );
    }
}
