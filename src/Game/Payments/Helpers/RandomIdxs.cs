namespace Corvella.Payments;

/// <summary>Returns the indices of a list in random order, each once. The game doesn't use this class.</summary>
public sealed class RandomIdxs
{
    private List<int> ranIdxs = [];

    public void Reset(int count) => ranIdxs = [.. Enumerable.Range(0, count)];

    /// <summary>Returns the next index, or -1 if none is left.</summary>
    public int GetValue()
    {
        if (ranIdxs.Count == 0)
        {
            return -1;
        }

        int value = ranIdxs[RandomCenter.Instance.Range(0, ranIdxs.Count)];
        ranIdxs.Remove(value);
        return value;
    }
}
