using Corvella.Engine;
using ProtoModels;

namespace Corvella.Persistence;

/// <summary>Counts the items that the player owns and has used, and saves them in a file.</summary>
public sealed class OwnedItems
{
    public OwnedItems(string fileName)
    {
        OwnedItemsFilename = fileName;
        ReloadModel();
        FileIOChanges.instance.OnChange(ReloadModel);
    }

    public string OwnedItemsFilename { get; }

    /// <summary>The items. Don't keep a reference to them: a sync may replace them.</summary>
    public OwnedItemsDAO ownedItems { get; private set; } = new();

    /// <summary>
    /// Loads the items again. Unchanged items stay the same object, so that code can tell whether a sync has replaced
    /// them.
    /// </summary>
    public void ReloadModel()
    {
        OwnedItemsDAO? loaded = SaveFiles.Load<OwnedItemsDAO>(OwnedItemsFilename);
        if (loaded is null || !ProtoIO.AreSame(loaded, ownedItems))
        {
            ownedItems = loaded ?? new OwnedItemsDAO();
        }

        if (loaded == null)
        {
            Save();
        }

        if (ownedItems.ownedItems == null)
        {
            ownedItems.ownedItems = [];
            Save();
        }
    }

    public void Save() => ProtoIO.SaveToFileCS(OwnedItemsFilename, ownedItems);

    /// <param name="canStockpile">Whether there may be several records with this name.</param>
    public void AddToOwned(string name, bool canStockpile)
    {
        Host.Current.Log.Info("addToOwned");
        if (!canStockpile && isOwned(name))
        {
            Host.Current.Log.Info("addToOwned - cancelled");
            return;
        }

        Append(name);
    }

    public bool isOwned(string name) => GetItemWithName(name) != null;

    public OwnedItemDAO? GetItemWithName(string name) => ownedItems.ownedItems?.Find(item => item.name == name);

    public OwnedItemDAO GetOrCreateItemWithName(string name) => GetItemWithName(name) ?? Append(name);

    public UsedItemDAO GetOrCreateUsedItemWithName(string name)
    {
        List<UsedItemDAO> items = ownedItems.usedItems ??= [];
        if (items.Find(item => item.name == name) is { } known)
        {
            return known;
        }

        UsedItemDAO added = new() { name = name };
        items.Add(added);
        Save();
        return added;
    }

    private OwnedItemDAO Append(string name)
    {
        OwnedItemDAO added = new() { name = name };
        (ownedItems.ownedItems ??= []).Add(added);
        Save();
        return added;
    }
}
