using ProtoModels;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    /// <summary>The saved choice for something that isn't an item, such as a car's paint.</summary>
    public sealed class VariantGroupAccessor(RoomAccessor roomAccessor, RoomDecoration.VariantGroup variantGroup)
    {
        public RoomAccessor roomAccessor { get; } = roomAccessor;

        public RoomDecoration.VariantGroup variantGroup { get; } = variantGroup;

        public bool needsToBeRenewed => roomAccessor.needsToBeRenewed;

        public void Save() => roomAccessor.Save();
    }
}
