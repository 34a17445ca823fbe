using Corvella.Backend;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella;

/// <summary>
/// Runs a sync in a second, invisible game without disk and network, on another thread. This loads the code and the
/// library of digests, which would otherwise delay a frame or two at the first real sync.
/// </summary>
public static class SyncRehearsal
{
    /// <param name="assets">The real game's assets. They prepare to read the sync's settings.</param>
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
