using System.Text;

namespace Corvella.Server;

/// <summary>
/// The payment centre and the game-payment API, with their common orders, prices and payment provider.
/// </summary>
public sealed class PaymentServers
{
    private readonly ServerSettings settings;
    private readonly IPaymentProvider? provider;

    public PaymentServers(ServerSettings settings, Database database, TimeProvider clock)
    {
        this.settings = settings;
        Clock = clock;
        Orders = new OrderBook(database, clock);
        Prices = new PriceList(settings["offers"] ?? Path.Combine(AppContext.BaseDirectory, "OffersDB.json"));
        provider = Sandbox.IsOn(settings) ? new Sandbox(Orders, settings["publicAddress"]) : null;
    }

    public TimeProvider Clock { get; }

    public OrderBook Orders { get; }

    public PriceList Prices { get; }

    /// <summary>
    /// The payment provider. Throws if the server has none. Then nothing can be bought, but games can still ask about
    /// earlier orders.
    /// </summary>
    public IPaymentProvider Provider =>
        provider ?? throw new PaymentRefusal("This server takes no payments.", StatusCodes.Status503ServiceUnavailable);

    public void Map(IEndpointRouteBuilder web, ServicesFile services)
    {
        string appKey = settings.Key("payCenterAppKey");
        string appSecret = settings.Key("payCenterAppSecret");
        string authKey = settings.Key("authKey");
        if (Encoding.UTF8.GetByteCount(appSecret) is not (16 or 24 or 32))
        {
            throw new InvalidDataException(
                "payCenterAppSecret is also the key of a cipher, and must have 16, 24 or 32 bytes."
            );
        }

        new PaymentCentre(this, appKey, appSecret).Map(web);
        new GamePaymentApi(this, authKey).Map(web);
        if (provider is null)
        {
            // With an earlier run's entries, games would still offer payments. Another server's entries stay.
            services.Remove(
                "payCenterAppKey",
                value: appKey,
                others: ["payCenterUrl", "payCenterAppSecret", "authKey"]
            );
        }
        else
        {
            provider.Map(web);
            services.AddAddress("payCenterUrl", path: "");
            services.Add("payCenterAppKey", appKey);
            services.Add("payCenterAppSecret", appSecret);
            services.Add("authKey", authKey);
        }
    }
}
