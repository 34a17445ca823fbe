using System.Globalization;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    private const string CarKey = "selectedIndexOfCars";

    // Earlier versions kept the car's index in the file as long as the player was in the garage.
    private const string OldSideKey = "selectedSide";
    private const string OldRoomKey = "selectedIndexOfRooms";

    private Side entered;

    /// <summary>The two lists of which <see cref="selectedRoomIndex"/> can tell the choice.</summary>
    public enum Side
    {
        Rooms,
        Cars,
    }

    private static Preferences Preferences => Host.Current.Preferences;

    /// <summary>Stays on this computer: the file's one index tells the home of another which room to show.</summary>
    private static int? SelectedCar
    {
        get => int.TryParse(Preferences.Get(CarKey), out int index) ? index : null;
        set => Preferences.Set(CarKey, value?.ToString(CultureInfo.InvariantCulture) ?? "");
    }

    /// <summary>Makes <see cref="selectedRoomIndex"/> that side's. The home and the workshop call it whenever they show.</summary>
    /// <param name="side">The one that shows.</param>
    /// <param name="lastOpen">Finds the place to begin with where no choice is remembered.</param>
    public void Enter(Side side, Func<int> lastOpen)
    {
        if (Preferences.Get(OldSideKey) == nameof(Side.Cars))
        {
            int room = int.TryParse(Preferences.Get(OldRoomKey), out int index) ? index : lastOpen();
            (SelectedCar, model.selectedRoomIndex) = (model.selectedRoomIndex, room);
            Preferences.Remove(OldSideKey);
            Save();
        }

        entered = side;
        if (side == Side.Cars && SelectedCar is null)
        {
            selectedRoomIndex = lastOpen();
        }
    }
}
