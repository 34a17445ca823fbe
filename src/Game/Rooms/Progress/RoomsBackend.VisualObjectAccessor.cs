using ProtoModels;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    /// <summary>The saved progress of an item or of a car's part. After a change, call <see cref="Save"/>.</summary>
    public sealed class VisualObjectAccessor(RoomAccessor roomAccessor, RoomDecoration.VisualObject visualObject)
    {
        public RoomAccessor roomAccessor { get; } = roomAccessor;

        public RoomDecoration.VisualObject visualObject { get; } = visualObject;

        public bool needsToBeRenewed => roomAccessor.needsToBeRenewed;

        public void Save() => roomAccessor.Save();
    }
}
