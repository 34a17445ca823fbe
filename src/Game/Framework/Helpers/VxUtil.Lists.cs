using Corvella.Engine;
using VxMatch3;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>Mixes a list by the host's generator, which moves a seeded board's sequence on.</summary>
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

    /// <summary>Fills a list with each element of the first, once for every equal one in the second.</summary>
    public static void Intersection<T>(List<T> a, List<T> b, List<T> result)
    {
        result.Clear();
        foreach (T ofA in a)
        {
            foreach (T ofB in b)
            {
                if (EqualityComparer<T>.Default.Equals(ofA, ofB))
                {
                    result.Add(ofA);
                }
            }
        }
    }

    private static void Swap<T>(List<T> list, int a, int b) => (list[a], list[b]) = (list[b], list[a]);
}
