using System.Collections;
using System.Text.Json.Serialization;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The rooms of the house, in the order in which they are furnished.</summary>
public sealed partial class RoomsDB : PlaceList<RoomsDB.Room>, IJsonOnDeserialized
{
    public static RoomsDB instance => Host.Current.Assets.Load<RoomsDB>(nameof(RoomsDB))!;

    public List<Room> roomsList { get; init; } = [];

    /// <summary>The rooms that can be played.</summary>
    public List<Room> rooms => roomsList.FindAll(static room => !room.isOnlyForEditor && !room.remove);

    public Room ActiveRoom => Selected;

    protected override List<Room> Playable => rooms;

    public Room? NextRoom(Room room) => After(room);

    public IEnumerator LoadRoom(LoadRoomRequest roomRequest) => Load(roomRequest.room, roomRequest);

    public void OnDeserialized()
    {
        DataRule.Require(rooms.Count > 0, "there is no room to play.");
        DataRule.Require(
            roomsList.DistinctBy(static room => room.name).Count() == roomsList.Count,
            "two rooms have one name."
        );
        roomsList.ForEach(room => room.Init(this));
    }

    public sealed class LoadRoomRequest(Room room) : LoadPlaceRequest
    {
        public Room room { get; } = room;
    }
}
