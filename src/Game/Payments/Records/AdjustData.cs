namespace Corvella.Payments;

/// <summary>The part of a payment that is reported as revenue.</summary>
public sealed class AdjustData
{
    public double amount;
    public int is_push;
}
