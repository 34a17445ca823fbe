using Microsoft.AspNetCore.Connections;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.Logging.Console;

namespace Corvella.Server;

/// <summary>All that the game's servers offer, at one address and on one database: the one place that ties them together.</summary>
public sealed class GameServer : IAsyncDisposable
{
    /// <summary>
    /// What strangers may send to any address: no form is longer. Who needs more raises the request's own limit, once it
    /// knows who asks.
    /// </summary>
    public const int LongestBody = 16 << 10;

    /// <summary>
    /// What a connection holds of requests that are not yet served, and of answers that are not yet read. It would be a
    /// megabyte, and whoever sends without end and never reads fills it.
    /// </summary>
    private const int LargestBuffer = 16 << 10;

    /// <summary>So many callers beyond the most are hung up on at a time.</summary>
    private const int MostTurnedAway = 20;

    private readonly WebApplication web;
    private readonly Database database;
    private readonly PlayersFile players;

    private GameServer(ServerSettings settings, TimeProvider clock)
    {
        // It holds every player's id, and SQLite would let everybody read it. The journals beside it follow its rights.
        SecretFile.Open(settings.DatabaseFile, FileMode.OpenOrCreate).Dispose();
        database = new Database(settings.DatabaseFile);
        players = new PlayersFile(settings);
        web = NewWeb(settings, clock);
        web.Use(Refusal.Tell);
        new PaymentServers(settings, database, clock).Map(web, players);
        new CloudSaves(settings, database, clock).Offer(web, players);
        web.MapFallback(
            "{*path}",
            static _ => throw new Refusal("There is no such request.", StatusCodes.Status404NotFound)
        );
    }

    /// <summary>Without a slash at its end.</summary>
    public string Address => web.Urls.First();

    /// <summary>Every address that is served, with the methods that it takes.</summary>
    public IEnumerable<(string Method, string Path)> Offered =>
        ((IEndpointRouteBuilder)web)
            .DataSources.SelectMany(static source => source.Endpoints)
            .Cast<RouteEndpoint>()
            .SelectMany(static endpoint =>
                (endpoint.Metadata.GetMetadata<IHttpMethodMetadata>()?.HttpMethods ?? ["POST"]).Select(method =>
                    (method, $"/{endpoint.RoutePattern.RawText!.TrimStart('/')}")
                )
            );

    /// <summary>What a game needs to play against this server.</summary>
    public string ServicesFile => players.Path;

    public static async Task<GameServer> Start(ServerSettings settings, TimeProvider? clock = null)
    {
        GameServer server = new(settings, clock ?? TimeProvider.System);
        try
        {
            await server.Listen();
            server.players.Write(settings["publicAddress"] ?? server.Address);
            return server;
        }
        catch
        {
            await server.DisposeAsync();
            throw;
        }
    }

    public Task WaitForEnd() => web.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        await web.StopAsync();
        await web.DisposeAsync();
        database.Dispose();
    }

    private async Task Listen()
    {
        try
        {
            await web.StartAsync();
        }
        catch (Exception problem)
        {
            // An address that is taken, a certificate with another password: the web server has an exception for each.
            throw new IOException($"The server can't listen as its settings say: {problem.Message}", problem);
        }
    }

    private static WebApplication NewWeb(ServerSettings settings, TimeProvider clock)
    {
        WebApplicationBuilder builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.Configuration.AddConfiguration(settings.All);
        builder.Services.AddRoutingCore().AddSingleton(clock);
        builder.WebHost.UseKestrel(
            (context, kestrel) =>
            {
                // The settings are read once: what may change is a certificate.
                kestrel.Configure(context.Configuration.GetSection("Kestrel"), reloadOnChange: true);
                kestrel.AddServerHeader = false;
                kestrel.Limits.MaxRequestBodySize = LongestBody;
                kestrel.Limits.MaxConcurrentConnections = settings.MostConnections;
            }
        );

        builder.WebHost.UseSockets(static sockets =>
            sockets.MaxReadBufferSize = sockets.MaxWriteBufferSize = LargestBuffer
        );
        builder.Services.AddSingleton<IConnectionListenerFactory>(services => new PacedListeners(
            ActivatorUtilities.CreateInstance<SocketTransportFactory>(services),
            settings.MostConnections + MostTurnedAway
        ));

        // Below warnings the framework tells every address, and addresses hold the players' ids.
        builder.Logging.AddConsole(static console => console.FormatterName = nameof(LogLines));
        builder.Logging.AddConsoleFormatter<LogLines, ConsoleFormatterOptions>().SetMinimumLevel(LogLevel.Warning);
        builder.Logging.AddFilter("Microsoft.Extensions.Hosting", LogLevel.None);
        return builder.Build();
    }
}
