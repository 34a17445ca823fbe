namespace Corvella.Payments;

/// <summary>One paid charge. The game doesn't use it: a paid order comes back as its `Commodity`.</summary>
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
