using Corvella.Backend;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>Offers the daily gift when the home has appeared and nothing else needs the player's attention.</content>
public sealed partial class DecorateRoomScreen
{
    /// <summary>
    /// Seconds from the home's appearance to the gift, in which a dialog after a level can open first.
    /// </summary>
    private const float SecondsBeforeGift = 0.8f;

    /// <summary>Seconds in which the player can read the counters after the rewards of a win have landed.</summary>
    private const float SecondsAfterWin = 0.3f;

    /// <summary>
    /// Seconds until the gift appears; 0 or less if none is coming. The characters are silent meanwhile.
    /// </summary>
    private float secondsToGift;

    private static bool IsDailyGiftDue =>
        !Stage.hideUIElements && GiftsDefinitionDB.instance is { dailyGifts.isDue: true };

    /// <summary>
    /// Whether the gift can appear now. It waits for a running sync, which may bring progress from another computer,
    /// and would undo a gift taken meanwhile.
    /// </summary>
    private bool CanGiftAppear =>
        MayBeCovered() && VxSnapshotCloudSync.active is not { isSynchronizationInProgress: true };

    private void OfferDailyGift()
    {
        // A new day may have begun while the home was open.
        bool hasGiftBecomeDue = secondsToGift <= 0 && CanGiftAppear && scene is { isTalking: false } && IsDailyGiftDue;
        if (hasGiftBecomeDue)
        {
            secondsToGift = SecondsBeforeGift;
        }

        if (secondsToGift > 0 && WinScreen.instance is { IsRunning: true })
        {
            secondsToGift = Math.Max(secondsToGift, SecondsAfterWin);
        }

        if (secondsToGift > 0 && CanGiftAppear)
        {
            secondsToGift -= Host.Current.Clock.Delta;
            if (secondsToGift <= 0)
            {
                Screens.Push(Screens.GetObject<DailyGiftsScreen>());
                VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
            }
        }
    }
}
