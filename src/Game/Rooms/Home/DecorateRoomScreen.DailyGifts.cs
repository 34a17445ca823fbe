using Corvella.Backend;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <content>Offers the daily gift when nothing else needs the player's attention.</content>
public sealed partial class DecorateRoomScreen
{
    /// <summary>Seconds before the gift, in which a dialog after a level can open first.</summary>
    private const float SecondsBeforeGift = 0.8f;

    /// <summary>Seconds from the win screen to the gift, in which the player can read the counters.</summary>
    private const float SecondsAfterWin = 0.3f;

    /// <summary>Seconds until the gift appears; 0 or less if no gift is coming.</summary>
    private float secondsToGift;

    private static bool IsDailyGiftDue =>
        !Stage.hideUIElements && GiftsDefinitionDB.instance is { dailyGifts.isDue: true };

    /// <summary>Whether the gift can appear now. During a sync, it could be lost.</summary>
    private bool CanGiftAppear =>
        MayBeCovered() && VxSnapshotCloudSync.active is not { isSynchronizationInProgress: true };

    private void OfferDailyGift()
    {
        bool isQuiet = CanGiftAppear && scene is { isTalking: false };

        // A new day may have begun while the home was open.
        if (secondsToGift <= 0 && isQuiet && IsDailyGiftDue)
        {
            secondsToGift = SecondsBeforeGift;
        }

        // The countdown can't end while the win screen is open.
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
