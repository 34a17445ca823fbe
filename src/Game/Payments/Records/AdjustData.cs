namespace Corvella.Payments;

/// <summary>How much of a payment is reported as revenue.</summary>
public sealed class AdjustData
{
    public double amount;
    public int is_push;
}
