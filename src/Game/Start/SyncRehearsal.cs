using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella;

/// <summary>
/// The first sync loads the library of digests and much code besides, which would cost a frame or two. So a game that
/// nobody sees, with no disk and no network, goes through one beforehand on another thread.
/// </summary>
public static class SyncRehearsal
{
    /// <param name="assets">The real game's, which learn meanwhile to read the sync's settings.</param>
    public static Task Start(AssetStore assets)
    {
        assets.Data.Prepare(typeof(ConflictResolverBase), typeof(VxServerConstants));
        return Task.Run(Rehearse);
    }

    private static void Rehearse()
    {
        using HeadlessHost host = new();
        HttpReply idOrNonce = new(ProtoIO.SerializeToByteArray(new Pid { pid = "nobody" })!);
        host.Network = new StandInNetwork { Answer = call => call.Body is null ? idOrNonce : null };
        Services.instance = new Services
        {
            urlBase = "http://localhost/",
            publicKey = "",
            privateKey = "",
        };
        SyncSchemes.Install();
        SyncGameScreen.SynchronizeUnseen();
        host.Run(0.1f);
    }
}
