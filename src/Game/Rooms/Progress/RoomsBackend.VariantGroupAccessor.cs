using ProtoModels;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    /// <summary>The record of one choice that has no item of its own, such as a car's paint.</summary>
    public sealed class VariantGroupAccessor(RoomAccessor roomAccessor, RoomDecoration.VariantGroup variantGroup)
    {
        public RoomAccessor roomAccessor { get; } = roomAccessor;

        public RoomDecoration.VariantGroup variantGroup { get; } = variantGroup;

        public bool needsToBeRenewed => roomAccessor.needsToBeRenewed;

        public void Save() => roomAccessor.Save();
    }
}
