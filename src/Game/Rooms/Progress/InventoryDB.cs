using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Rooms;

/// <summary>The save file for things collected in each room. The game has no such things yet.</summary>
public sealed class InventoryDB : SingletonInit<InventoryDB>
{
    public const string filename = "inventory.bytes";

    public DecoratingRooms model { get; private set; } = new();

    public override void Init()
    {
        ReloadModel();
        FileIOChanges.instance.OnChange(ReloadModel);
    }

    public void ReloadModel()
    {
        model = SaveFiles.Load<DecoratingRooms>(filename) ?? new DecoratingRooms();
        if (model.rooms is null)
        {
            ResetAll();
        }
    }

    public void ResetAll()
    {
        model = new DecoratingRooms { rooms = [] };
        SaveModel();
    }

    public void SaveModel() => ProtoIO.SaveToFileCS(filename, model);
}
