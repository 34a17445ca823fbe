using ProtoModels;

namespace Corvella.Rooms;

public sealed partial class RoomsBackend
{
    /// <summary>The saved progress of one room or car. Check <see cref="needsToBeRenewed"/> before each use.</summary>
    public sealed class RoomAccessor(RoomsBackend roomsBackend, RoomDecoration.Room room)
    {
        private readonly List<VisualObjectAccessor> visualObjectAccessors = [];
        private readonly List<VariantGroupAccessor> variantGroupAccessors = [];

        public RoomsBackend roomsBackend { get; } = roomsBackend;

        public RoomDecoration.Room room { get; } = room;

        /// <summary>Whether the save was loaded again, so that changes here would be lost.</summary>
        public bool needsToBeRenewed { get; private set; }

        public bool isPassed
        {
            get => room.isPassed;
            set
            {
                room.isPassed = value;
                Save();
            }
        }

        public List<RoomDecoration.VisualObject> visualObjects => room.visualObjects ??= [];

        public List<RoomDecoration.VariantGroup> variantGroups => room.variantGroups ??= [];

        public VisualObjectAccessor GetVisualObject(string visualObjectName)
        {
            VisualObjectAccessor? accessor = visualObjectAccessors.Find(known =>
                known.visualObject.name == visualObjectName
            );
            if (accessor is null)
            {
                accessor = new(this, GetOrCreateVisualObjectModel(visualObjectName));
                visualObjectAccessors.Add(accessor);
            }

            return accessor;
        }

        public VariantGroupAccessor GetVariantGroup(string variantGroupName)
        {
            VariantGroupAccessor? accessor = variantGroupAccessors.Find(known =>
                known.variantGroup.name == variantGroupName
            );
            if (accessor is null)
            {
                accessor = new(this, GetOrCreateVariantGroupModel(variantGroupName));
                variantGroupAccessors.Add(accessor);
            }

            return accessor;
        }

        public RoomDecoration.VisualObject? GetVisualObjectModel(string name) =>
            visualObjects.Find(item => item.name == name);

        public RoomDecoration.VariantGroup? GetVariantGroupModel(string name) =>
            variantGroups.Find(group => group.name == name);

        public RoomDecoration.VisualObject GetOrCreateVisualObjectModel(string name) =>
            GetVisualObjectModel(name) ?? roomsBackend.AddAndSave(visualObjects, new() { name = name });

        public RoomDecoration.VariantGroup GetOrCreateVariantGroupModel(string name) =>
            GetVariantGroupModel(name) ?? roomsBackend.AddAndSave(variantGroups, new() { name = name });

        /// <summary>Whether an item is owned. Unlike <see cref="GetVisualObject"/>, this saves no record.</summary>
        public bool IsOwned(string visualObjectName) => GetVisualObjectModel(visualObjectName) is { isOwned: true };

        public void SetNeedsToBeRenewed() => needsToBeRenewed = true;

        /// <summary>Returns the accessor of the same room or car for the current save.</summary>
        public RoomAccessor CreateRenewedAccessor() => roomsBackend.GetRoom(room.name!);

        public void Save() => roomsBackend.Save();
    }
}
