using System.Security.Cryptography;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>The payment layer's own chance: nobody can foresee it, and it leaves the board's alone.</summary>
public sealed class RandomCenter : CSingleton<RandomCenter>
{
    public int Range(int min, int maxExcluded) => RandomNumberGenerator.GetInt32(min, maxExcluded);
}
