using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>
/// Leaves of a save what the player has or has done. The rest the game also writes by itself, or for somebody who only
/// looks around: clocks, marks, settings, the room that is shown, and empty records of what was looked up. Tries at levels
/// and used boosters are only counted for hints and statistics: a level that was merely begun isn't play.
/// </summary>
internal static class PlayedPart
{
    public static byte[] Of<T>(byte[] content, Action<T> keep)
        where T : class, new()
    {
        if (!ProtoIO.LoadFromByteStream(content, out T? save))
        {
            return content;
        }

        keep(save);
        return ProtoIO.SerializeToByteArray(save)!;
    }

    /// <summary>Lives come back with the clock, and one that is bought shows in the purse.</summary>
    public static void Keep(PlayerModel player)
    {
        (player.energy, player.lastTimeTookEnergy, player.timeWhenLastCollectedDailyCoins) = (0, 0, 0);
        (player.canCloudSync, player.musicOff, player.sfxOff, player.isTestUser) = (false, false, false, false);
        (player.facebookPlayerId, player.applePlayerId, player.experiments) = (null, null, null);
    }

    public static void Keep(Match3Stages progress)
    {
        progress.stages?.RemoveAll(static stage => !stage.isPassed);
        progress.stages?.ForEach(static stage => (stage.isIntroMessageShown, stage.timesPlayed) = (false, 0));
    }

    public static void Keep(RoomDecoration progress)
    {
        progress.selectedRoomIndex = 0;
        foreach (RoomDecoration.Room room in progress.rooms ?? [])
        {
            room.visualObjects?.RemoveAll(static item => item is { isOwned: false, selectedVariationIndex: 0 });
            room.variantGroups?.RemoveAll(static group => group.selectedVariationIndex == 0);
        }

        progress.rooms?.RemoveAll(static room =>
            room is { isPassed: false, visualObjects: null or [], variantGroups: null or [] }
        );
    }

    /// <summary>Most items are owned by count; the others by having a record at all.</summary>
    public static void Keep(OwnedItemsDAO inventory)
    {
        inventory.ownedItems?.RemoveAll(static item => item.count == 0 && PlayerInventory.IsCounter(item));
        inventory.usedItems = null;
    }
}
