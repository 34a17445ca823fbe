using System.Globalization;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    private const string SideKey = "selectedSide";
    private const string KeyOfIndex = "selectedIndexOf";

    /// <summary>The two lists that take turns at the file's one <see cref="selectedRoomIndex"/>.</summary>
    public enum Side
    {
        Rooms,
        Cars,
    }

    private static Preferences Preferences => Host.Current.Preferences;

    /// <summary>
    /// Makes <see cref="selectedRoomIndex"/> that side's: the other's is put by in the preferences, and this one's is
    /// brought back. The home and the workshop call it whenever they show, so a game closed in one may start in the other.
    /// Where no side is known, as after another computer's progress has arrived, the index is taken for a room's.
    /// </summary>
    /// <param name="side">The one that shows.</param>
    /// <param name="lastOpen">Finds the place to begin with where no choice is remembered.</param>
    public void Enter(Side side, Func<int> lastOpen)
    {
        string last = Preferences.Get(SideKey) ?? nameof(Side.Rooms);
        if (last == side.ToString())
        {
            return;
        }

        Preferences.Set(KeyOfIndex + last, selectedRoomIndex.ToString(CultureInfo.InvariantCulture));
        Preferences.Set(SideKey, side.ToString());

        // The file's copy stands in the preferences too, so this one save writes all three or none.
        selectedRoomIndex = int.TryParse(Preferences.Get($"{KeyOfIndex}{side}"), out int index) ? index : lastOpen();
    }

    /// <summary>Another computer's progress doesn't tell of which side its index is, and may have left ours behind.</summary>
    private static void ForgetSides()
    {
        Preferences.Remove(SideKey);
        Preferences.Remove(KeyOfIndex + nameof(Side.Rooms));
        Preferences.Remove(KeyOfIndex + nameof(Side.Cars));
    }
}
