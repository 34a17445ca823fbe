using System.Text;

namespace Corvella.Server;

/// <summary>The payment centre and the game-payment API on one order book, with the provider that they share.</summary>
public sealed class PaymentServers
{
    private readonly ServerSettings settings;
    private readonly IPaymentProvider? provider;

    public PaymentServers(ServerSettings settings, Database database, TimeProvider clock)
    {
        (this.settings, Clock) = (settings, clock);
        Orders = new OrderBook(database, clock);
        Prices = new PriceList(settings["offers"] ?? Path.Combine(AppContext.BaseDirectory, "OffersDB.json"));
        provider = Sandbox.IsOn(settings) ? new Sandbox(Orders, settings["publicAddress"]) : null;
    }

    public TimeProvider Clock { get; }

    public OrderBook Orders { get; }

    public PriceList Prices { get; }

    /// <summary>Without one nothing can be bought, but what was paid before can still be asked about.</summary>
    public IPaymentProvider Provider =>
        provider ?? throw new PaymentRefusal("This server takes no payments.", StatusCodes.Status503ServiceUnavailable);

    public void Map(IEndpointRouteBuilder web, PlayersFile players)
    {
        (string appKey, string appSecret, string authKey) = (
            settings.Key("payCenterAppKey"),
            settings.Key("payCenterAppSecret"),
            settings.Key("authKey")
        );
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
            // An earlier run may have had one, and the games would go on to ask for cards. Another server's key is another.
            players.Remove("payCenterAppKey", appKey, "payCenterUrl", "payCenterAppSecret", "authKey");
        }
        else
        {
            provider.Map(web);
            players.AddAddress("payCenterUrl", "");
            players.Add("payCenterAppKey", appKey);
            players.Add("payCenterAppSecret", appSecret);
            players.Add("authKey", authKey);
        }
    }
}
