namespace Corvella.Payments;

/// <summary>What of a payment is to be reported as revenue.</summary>
public sealed class AdjustData
{
    public double amount;
    public int is_push;
}
