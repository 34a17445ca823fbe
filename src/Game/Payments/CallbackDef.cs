namespace Corvella.Payments;

/// <summary>The types of the payment layer's callbacks.</summary>
public static class CallbackDef
{
    public delegate void OnCallBackParams1_Commodity(ChargeMallResponse.Commodity commodity);

    /// <summary>Parses a reply of the game-payment API.</summary>
    public delegate Response? OnCallBackResp2(string api, string text);
}
