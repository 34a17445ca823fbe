using System.Buffers.Binary;
using System.Security.Cryptography;
using System.Text;

namespace Corvella.Payments;

/// <summary>The number of a product in the game-payment API. It is the same in every run, and never negative.</summary>
public static class ChargeId
{
    public static int Of(string productId)
    {
        byte[] digest = SHA256.HashData(Encoding.UTF8.GetBytes(productId));
        int number = BinaryPrimitives.ReadInt32BigEndian(digest);
        return number & int.MaxValue;
    }
}
