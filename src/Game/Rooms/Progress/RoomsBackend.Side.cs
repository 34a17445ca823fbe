using System.Globalization;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    private const string SideKey = "selectedSide";

    /// <summary>The two lists that take turns at the file's one <see cref="selectedRoomIndex"/>.</summary>
    public enum Side
    {
        Rooms,
        Cars,
    }

    /// <summary>
    /// Makes <see cref="selectedRoomIndex"/> that side's: the other's is put by in the preferences, and this one's is
    /// brought back. The home and the workshop call it whenever they show, so a game closed in one may start in the other.
    /// </summary>
    public void Enter(Side side)
    {
        Preferences preferences = Host.Current.Preferences;
        Side last = preferences.Get(SideKey) == nameof(Side.Cars) ? Side.Cars : Side.Rooms;
        if (side == last)
        {
            return;
        }

        preferences.Set(IndexKey(last), selectedRoomIndex.ToString(CultureInfo.InvariantCulture));
        preferences.Set(SideKey, side.ToString());

        // The file's copy stands in the preferences too, so this one save writes all three or none.
        selectedRoomIndex = int.TryParse(preferences.Get(IndexKey(side)), out int index) ? index : 0;
    }

    private static string IndexKey(Side side) => $"selectedIndexOf{side}";
}
