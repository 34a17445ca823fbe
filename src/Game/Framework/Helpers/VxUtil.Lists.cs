using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>Mixes a list by the process-wide generator, which moves a seeded board's sequence on.</summary>
    public static void Shuffle<T>(List<T> list)
    {
        for (int i = 0; i < list.Count; i++)
        {
            Swap(list, i, Host.Current.Random.Range(0, list.Count));
        }
    }

    public static void Shuffle<T>(List<T> list, RandomProvider randomProvider)
    {
        for (int i = 0; i < list.Count; i++)
        {
            Swap(list, i, randomProvider.Range(0, list.Count));
        }
    }

    private static void Swap<T>(List<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);
}
