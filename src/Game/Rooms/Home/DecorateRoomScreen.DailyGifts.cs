using Corvella.Backend;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>The daily gift is offered when the home comes into view and nothing else wants the player's attention.</content>
public sealed partial class DecorateRoomScreen
{
    /// <summary>Long enough to see where one is, and for what follows a level, as another try, to go first.</summary>
    private const float SecondsBeforeGift = 0.8f;

    /// <summary>Long enough to read the counters once the star and the coins of a win have landed.</summary>
    private const float SecondsAfterWin = 0.3f;

    /// <summary>0 while no gift is awaited. Nobody speaks in the room until it has been taken.</summary>
    private float secondsToGift;

    private static bool IsDailyGiftDue =>
        !Stage.hideUIElements && GiftsDefinitionDB.instance is { dailyGifts.isDue: true };

    /// <summary>
    /// Not while a server is being asked: it may hold what was played on another computer, and that would undo a gift which was
    /// taken here meanwhile.
    /// </summary>
    private bool IsAtRest =>
        CanBeInterrupted
        && VxSnapshotCloudSync.active is not { isSynchronizationInProgress: true }
        && !confirmPurchasePanel.IsRunning
        && !variationPanel.IsRunning;

    private void OfferDailyGift()
    {
        // A home may be left open until tomorrow.
        if (secondsToGift <= 0 && IsAtRest && scene is { isTalking: false } && IsDailyGiftDue)
        {
            secondsToGift = SecondsBeforeGift;
        }

        if (secondsToGift > 0 && WinScreen.instance is { IsRunning: true })
        {
            secondsToGift = Math.Max(secondsToGift, SecondsAfterWin);
        }

        if (secondsToGift > 0 && IsAtRest && (secondsToGift -= Host.Current.Clock.Delta) <= 0)
        {
            Screens.Push(Screens.GetObject<DailyGiftsScreen>());
            VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
        }
    }
}
