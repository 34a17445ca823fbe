using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Server.Tests;

/// <summary>
/// What a player owns and has achieved, read from one set of saves. Lives, attempts, times and settings don't count.
/// </summary>
public sealed class Belongings : IEquatable<Belongings>
{
    private readonly SortedDictionary<string, long> amounts = new(StringComparer.Ordinal);

    /// <param name="read">Finds a save by its name.</param>
    public static Belongings Of(Func<string, byte[]?> read)
    {
        Belongings all = new();
        all.Add(Load<PlayerModel>("player.bytes"));
        all.Add(Load<Match3Stages>("st.bytes"));
        all.Add(Load<OwnedItemsDAO>("playerInventory.bytes"));
        Load<RoomDecoration>("r.bytes").rooms?.ForEach(all.Add);
        return all;

        T Load<T>(string name)
            where T : class, new() => ProtoIO.LoadFromByteStream(read(name), out T? save) ? save : new T();
    }

    /// <summary>Lists the changes since earlier belongings, as text for people.</summary>
    public string Since(Belongings before) =>
        string.Join(
            ", ",
            amounts
                .Keys.Union(before.amounts.Keys)
                .Where(name => this[name] != before[name])
                .Select(name => $"{name} {before[name]} -> {this[name]}")
        );

    public bool Equals(Belongings? other) =>
        other is not null && amounts.Keys.Union(other.amounts.Keys).All(name => this[name] == other[name]);

    public override bool Equals(object? other) => Equals(other as Belongings);

    public override int GetHashCode() => this["coins"].GetHashCode();

    private long this[string name] => amounts.GetValueOrDefault(name);

    private void Add(string name, long amount) => amounts[name] = this[name] + amount;

    private void Add(PlayerModel player)
    {
        Add("coins", player.coins);
        Add("stars", player.diamonds);
        Add("daily gifts", player.timesCollectedFreeCoins);
        Add("gifts up to level", player.givenGiftsData?.lastStageWhenGivenGift ?? 0);
    }

    private void Add(Match3Stages stages) => Add("levels", stages.passedStages);

    /// <summary>Leaves out the time with unlimited lives.</summary>
    private void Add(OwnedItemsDAO inventory) =>
        inventory.ownedItems?.FindAll(PlayerInventory.IsCounter).ForEach(item => Add(item.name!, item.count));

    private void Add(RoomDecoration.Room room)
    {
        Add($"gift of {room.name}", room.isPassed ? 1 : 0);
        room.visualObjects?.FindAll(static item => item.isOwned)
            .ForEach(item => Add($"{room.name}/{item.name}", 1 + item.selectedVariationIndex));
        room.variantGroups?.ForEach(group => Add($"{room.name}/{group.name}", group.selectedVariationIndex));
    }
}
