namespace Corvella.Payments;

/// <summary>The reward for a voluntary check of identity. The game doesn't use it: it asks nobody for papers.</summary>
public sealed class KYCOptionalGetRewardResponse : Response
{
    public Data? data;

    /// <summary>The reward for an identity check.</summary>
    public sealed class Data
    {
        public int status;
        public int reward_bonus;
    }
}
