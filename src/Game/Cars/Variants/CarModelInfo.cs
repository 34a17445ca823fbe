using Corvella.Rooms;

namespace Corvella.Cars;

/// <summary>The choices that a car offers, such as paints and rims.</summary>
public sealed partial class CarModelInfo
{
    public List<VariantGroup> variantGroups { get; } = [];

    public void Init(RoomsBackend.RoomAccessor roomAccessor) =>
        variantGroups.ForEach(group => group.Init(roomAccessor));

    public VariantGroup? GetVariantGroup(string name) => variantGroups.Find(group => group.name == name);

    public void AddGroup(VariantGroup group) => variantGroups.Add(group);

    public void RemoveVariantGroup(string name) => variantGroups.RemoveAll(group => group.name == name);
}
