namespace Corvella.Payments;

/// <summary>The reward for a voluntary identity check. The game doesn't use this class.</summary>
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
