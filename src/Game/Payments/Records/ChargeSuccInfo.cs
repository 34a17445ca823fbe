namespace Corvella.Payments;

/// <summary>A paid charge. The game doesn't use this class.</summary>
public sealed class ChargeSuccInfo
{
    public ChargeMallResponse.Commodity? commodity;
    public string? order_id;
    public double amount;
    public string? revenue;
    public string? purchase_name;
    public int isSendAdjustEvent;
    public double adjustAmount;
    public ChargeMallResponse.Commodity? recommend;
}
