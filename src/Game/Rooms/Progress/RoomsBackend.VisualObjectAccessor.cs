using ProtoModels;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    /// <summary>The record of one item of a room or one part of a car: its holder writes to it and then saves.</summary>
    public sealed class VisualObjectAccessor(RoomAccessor roomAccessor, RoomDecoration.VisualObject visualObject)
    {
        public RoomAccessor roomAccessor { get; } = roomAccessor;

        public RoomDecoration.VisualObject visualObject { get; } = visualObject;

        public bool needsToBeRenewed => roomAccessor.needsToBeRenewed;

        public void Save() => roomAccessor.Save();
    }
}
