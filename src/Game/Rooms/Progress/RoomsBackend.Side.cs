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

    /// <summary>The two lists to which <see cref="selectedRoomIndex"/> can refer.</summary>
    public enum Side
    {
        Rooms,
        Cars,
    }

    private static Preferences Preferences => Host.Current.Preferences;

    /// <summary>The index of the selected car. It isn't in the save, which has only that of the room.</summary>
    private static int? SelectedCar
    {
        get => int.TryParse(Preferences.Get(CarKey), out int index) ? index : null;
        set => Preferences.Set(CarKey, value?.ToString(CultureInfo.InvariantCulture) ?? "");
    }

    /// <summary>Makes <see cref="selectedRoomIndex"/> refer to the rooms or to the cars.</summary>
    /// <param name="side">The list to refer to.</param>
    /// <param name="lastOpen">Returns the index to select if no choice is saved.</param>
    public void Enter(Side side, Func<int> lastOpen)
    {
        if (Preferences.Get(OldSideKey) == nameof(Side.Cars))
        {
            SelectedCar = model.selectedRoomIndex;
            model.selectedRoomIndex = int.TryParse(Preferences.Get(OldRoomKey), out int room) ? room : lastOpen();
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
