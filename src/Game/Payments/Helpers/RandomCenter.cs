using System.Security.Cryptography;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>The payment layer's random numbers, which nobody can predict.</summary>
public sealed class RandomCenter : CSingleton<RandomCenter>
{
    public int Range(int min, int maxExcluded) => RandomNumberGenerator.GetInt32(min, maxExcluded);
}
