using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Rooms;
using ProtoModels;

namespace Corvella.Game.Tests.Rooms;

/// <summary>
/// The saved progress of rooms and cars. <c>Enter</c> makes <c>selectedRoomIndex</c> that of the room or of the car,
/// and calls the given function only if no choice is saved.
/// </summary>
public sealed class RoomsBackendTests : IDisposable
{
    private readonly MemoryFolder data = new();
    private HeadlessHost host;

    public RoomsBackendTests() => host = new HeadlessHost(data: data);

    private static RoomsBackend Store => RoomsBackend.instance;

    public void Dispose() => host.Dispose();

    [Fact]
    public void Asking_for_a_room_writes_the_save_only_the_first_time_and_asking_for_ownership_never()
    {
        RoomsBackend.RoomAccessor attic = Store.GetRoom("attic");
        Assert.True(data.Exists(RoomsBackend.filename));

        data.Delete(RoomsBackend.filename);
        Assert.Same(attic, Store.GetRoom("attic"));
        Assert.False(attic.IsOwned("trunk"));
        Assert.Empty(attic.visualObjects);
        Assert.False(data.Exists(RoomsBackend.filename));
        Assert.NotSame(attic, Store.GetRoom("Attic"));
    }

    [Fact]
    public void A_reload_makes_all_accessors_of_rooms_stale_and_renewed_ones_hold_the_saved_values()
    {
        RoomsBackend.RoomAccessor attic = Store.GetRoom("attic");
        RoomsBackend.VisualObjectAccessor trunk = attic.GetVisualObject("trunk");
        RoomsBackend.VariantGroupAccessor paint = attic.GetVariantGroup("paint");
        trunk.visualObject.isOwned = true;
        paint.variantGroup.selectedVariationIndex = 2;
        trunk.Save();

        FileIOChanges.instance.ReloadModels();

        Assert.True(attic.needsToBeRenewed && trunk.needsToBeRenewed && paint.needsToBeRenewed);
        RoomsBackend.RoomAccessor renewed = attic.CreateRenewedAccessor();
        Assert.False(renewed.needsToBeRenewed);
        Assert.True(renewed.IsOwned("trunk"));
        Assert.Equal(2, renewed.GetVariantGroup("paint").variantGroup.selectedVariationIndex);
    }

    [Fact]
    public void A_reset_of_the_rooms_forgets_their_progress_but_keeps_the_selected_room()
    {
        Store.GetRoom("attic").isPassed = true;
        Store.selectedRoomIndex = 2;
        Store.Reset();
        Restart();
        Assert.Empty(Store.rooms);
        Assert.Equal(2, Store.selectedRoomIndex);
    }

    [Fact]
    public void The_selected_room_and_the_selected_car_are_both_kept_after_a_restart_in_the_garage()
    {
        Store.Enter(RoomsBackend.Side.Rooms, static () => 0);
        Store.selectedRoomIndex = 1;
        Store.Enter(RoomsBackend.Side.Cars, static () => 0);
        Assert.Equal(0, Store.selectedRoomIndex);
        Store.selectedRoomIndex = 2;

        Restart();
        Store.Enter(RoomsBackend.Side.Rooms, static () => 9);
        Assert.Equal(1, Store.selectedRoomIndex);
        Store.Enter(RoomsBackend.Side.Cars, static () => 9);
        Assert.Equal(2, Store.selectedRoomIndex);
    }

    /// <summary>
    /// Earlier versions saved the car's index in place of the room's while the player was in the garage.
    /// </summary>
    [Theory]
    [InlineData(1, null, null, null, 1, 9)]
    [InlineData(1, "Rooms", "0", "2", 1, 2)]
    [InlineData(2, "Cars", "1", null, 1, 2)]
    [InlineData(2, "Cars", "1", "0", 1, 2)]
    [InlineData(2, "Cars", null, null, 9, 2)]
    public void The_save_of_an_earlier_version_opens_the_same_room_and_car(
        int index,
        string? side,
        string? indexOfRooms,
        string? indexOfCars,
        int room,
        int car
    )
    {
        Store.selectedRoomIndex = index;
        (string Key, string? Value)[] saved =
        [
            ("selectedSide", side),
            ("selectedIndexOfRooms", indexOfRooms),
            ("selectedIndexOfCars", indexOfCars),
        ];
        foreach ((string key, string? value) in saved)
        {
            if (value is not null)
            {
                Host.Current.Preferences.Set(key, value);
            }
        }

        Host.Current.Preferences.Save();
        for (int start = 0; start < 2; start++)
        {
            Restart();
            Store.Enter(RoomsBackend.Side.Rooms, static () => 9);
            Assert.Equal(room, Store.selectedRoomIndex);
            Store.Enter(RoomsBackend.Side.Cars, static () => 9);
            Assert.Equal(car, Store.selectedRoomIndex);
        }
    }

    [Fact]
    public void A_save_without_preferences_opens_its_selected_room_and_the_car_that_is_being_built()
    {
        Store.selectedRoomIndex = 1;
        Host.Current.Preferences.Save();
        data.Delete(Preferences.FileName);
        Restart();

        Store.Enter(RoomsBackend.Side.Rooms, static () => 9);
        Assert.Equal(1, Store.selectedRoomIndex);
        Store.Enter(RoomsBackend.Side.Cars, static () => 2);
        Assert.Equal(2, Store.selectedRoomIndex);
    }

    [Theory]
    [InlineData("")]
    [InlineData("Cars")]
    public void Progress_that_arrives_while_the_player_is_in_the_garage_still_selects_its_room(
        string sideOfEarlierVersion
    )
    {
        Store.Enter(RoomsBackend.Side.Rooms, static () => 0);
        Store.Enter(RoomsBackend.Side.Cars, static () => 0);
        Host.Current.Preferences.Set("selectedSide", sideOfEarlierVersion);
        ProtoIO.SaveToFileCS(RoomsBackend.filename, new RoomDecoration { selectedRoomIndex = 2 });
        FileIOChanges.instance.ReloadModels();

        Store.Enter(RoomsBackend.Side.Cars, static () => 1); // The new save has deselected the car.
        Assert.Equal(1, Store.selectedRoomIndex);
        Store.Enter(RoomsBackend.Side.Rooms, static () => 9);
        Assert.Equal(2, Store.selectedRoomIndex);
    }

    private void Restart()
    {
        host.Dispose();
        host = new HeadlessHost(data: data);
    }
}
