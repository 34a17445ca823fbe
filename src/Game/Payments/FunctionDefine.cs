using System.Globalization;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>The hub of the payment layer: its settings, the player's number, and the two events by which outcomes leave it.</summary>
public sealed class FunctionDefine : InstanceComponentBase<FunctionDefine>
{
    private const string UserIdKey = "Grimbolt_UserId";

    /// <summary>An order is paid. Whoever grants it does so at once: the order is forgotten in the same step.</summary>
    public event CallbackDef.OnCallBackParams1_Commodity? chargeSuccessCallBackParams1;

    public event CallbackDef.OnCallBackParams1_Commodity? chargeFailCallBackParams1;

    public static Services Settings => Services.instance;

    /// <summary>Drawn once for an installation.</summary>
    public int userId { get; private set; }

    /// <summary>Somebody is there to grant what is paid.</summary>
    public bool IsHeard => chargeSuccessCallBackParams1 is not null;

    /// <summary>All of the payment layer that runs without a screen; for a game whose services take payments.</summary>
    public static SceneObject Create()
    {
        ResponseParser.Register<ChargeCreateResponse>(ChargeCreateRequest.Api);
        ResponseParser.Register<ChargeWebviewCommitResponse>(ChargeWebviewCommitRequest.Api);
        return new SceneObject("Payments")
        {
            Components = [new FunctionDefine(), new PayCenterHttpManager(), new HttpManager(), new PendingOrders()],
        };
    }

    public void OnChargeSucc(ChargeMallResponse.Commodity commodity) => chargeSuccessCallBackParams1?.Invoke(commodity);

    public void OnChargeFailed(ChargeMallResponse.Commodity commodity)
    {
        DebugLog.Log($"OnChargeFailed commondity id = {commodity.id}");
        chargeFailCallBackParams1?.Invoke(commodity);
    }

    protected override void OnWake()
    {
        ServerTimeTool.Set(new DateTimeOffset(Host.Current.Clock.UtcNow).ToUnixTimeSeconds());
        userId = ReadOrDrawUserId();
    }

    private static int ReadOrDrawUserId()
    {
        Preferences preferences = Host.Current.Preferences;
        if (!int.TryParse(preferences.Get(UserIdKey), CultureInfo.InvariantCulture, out int id) || id == 0)
        {
            // No secret: RandomCenter would load the system's ciphers, and slow every new player's start.
            id = Random.Shared.Next(10000, 50000);
            preferences.Set(UserIdKey, $"{id}");
            preferences.Save();
        }

        return id;
    }
}
