using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>
/// What the device remembers between syncs: the name of its own data, its base (the last snapshot that it and the
/// server agreed on), and the uploads of which it never heard whether they arrived. Every change is saved.
/// </summary>
internal sealed class SnapshotState
{
    private const string snapshotSyncFileName = "snapshotSync.bytes";
    private const string PlayerKey = "snapshotSyncPlayer";
    private const string DigestKey = "snapshotSyncDigest";
    private const string UnansweredKey = "snapshotSyncUnanswered";
    private const int NoVersion = -1;
    private const int MostUnanswered = 100;

    private readonly SnapshotSyncInfo activeSnapshot;

    public SnapshotState()
    {
        bool isKnown = ProtoIO.LoadFromFile(snapshotSyncFileName, out SnapshotSyncInfo? loaded);
        activeSnapshot = loaded ?? new SnapshotSyncInfo { localSnapVersion = NoVersion };
        if (!isKnown)
        {
            ForgetBase();
        }
    }

    public int LocalVersion => activeSnapshot.localSnapVersion;

    public string? LocalGuid => activeSnapshot.localGuid;

    public int BaseVersion => activeSnapshot.serverSnapAcceptedVersion;

    public bool HasLocalChanges => activeSnapshot.serverAcceptedGuid != activeSnapshot.localGuid;

    /// <summary>Stands for the player whose base it is, without telling the id.</summary>
    public string? Player => Preferences.Get(PlayerKey);

    private static Preferences Preferences => Host.Current.Preferences;

    private static string[] Unanswered => Preferences.Get(UnansweredKey)?.Split(' ') ?? [];

    /// <summary>Whether a snapshot holds just what the base did.</summary>
    public bool IsBase(Snapshot? snapshot) => snapshot is not null && snapshot.Digest == Preferences.Get(DigestKey);

    /// <summary>Whether a snapshot is one of the unanswered uploads, or another device's copy of one.</summary>
    public bool WasSentFromHere(string guid, Snapshot content) =>
        guid == activeSnapshot.serverSentGuid || Unanswered.Contains(content.Digest);

    public void MarkChanged()
    {
        activeSnapshot.localGuid = VxUID.NewGuid();
        Save();
    }

    /// <summary>The owner of a lost save begins anew, and that must pass neither for the base nor for progress since.</summary>
    public void LookForLostSaves(WatchedFileIO layer)
    {
        // No server has ever been asked.
        if (BaseVersion < 0 && Player is null)
        {
            return;
        }

        // A base without its player means that the preferences are gone, and with them one copy of every save.
        if (LostSaves.Find(layer, isEmptyLost: Player is null) is { Count: > 0 } lost)
        {
            LostSaves.Remember(Player, lost, ConflictResolverBase.instance!.DeviceProgress);
            ForgetBase();
            MarkChanged();
        }
    }

    /// <summary>Several in a row may stay unanswered, and any one of them may be the one that arrived.</summary>
    public void MarkSent(int version, string? guid, Snapshot content)
    {
        (activeSnapshot.serverSnapSentVersion, activeSnapshot.serverSentGuid) = (version, guid);
        Preferences.Set(UnansweredKey, string.Join(' ', Unanswered.Union([content.Digest]).TakeLast(MostUnanswered)));
        Save();
    }

    /// <summary>A base is one player's: its version would mean something else on another's snapshot.</summary>
    public void BelongTo(string pid)
    {
        string player = Hash.getHashSha256(pid);
        if (Player != player)
        {
            Preferences.Set(PlayerKey, player);
            ForgetBase();
        }
    }

    /// <summary>From now on whatever the server holds is compared with the device's data, not overwritten.</summary>
    public void ForgetBase() => SetBase(NoVersion, null, null);

    /// <summary>The server says it has nothing. If that is untrue, it refuses the next upload and shows what it has.</summary>
    public void AcceptEmptyServer()
    {
        (activeSnapshot.serverSnapAcceptedVersion, activeSnapshot.serverAcceptedGuid) = (NoVersion, "");
        Save();
    }

    public void Accept(CloudSyncData reply, Snapshot? content)
    {
        LostSaves.Forget(Player);
        SetBase(reply.snapshotId, reply.snapshotGUID, content?.Digest);
    }

    /// <summary>The device's data is now the server's.</summary>
    public void Adopt(CloudSyncData reply, Snapshot content)
    {
        activeSnapshot.localGuid = reply.snapshotGUID;
        Accept(reply, content);
    }

    private void SetBase(int version, string? guid, string? digest)
    {
        (activeSnapshot.serverSnapAcceptedVersion, activeSnapshot.serverAcceptedGuid) = (version, guid);
        (activeSnapshot.serverSnapSentVersion, activeSnapshot.serverSentGuid) = (NoVersion, null);
        Preferences.Remove(UnansweredKey);
        Preferences.Set(DigestKey, digest ?? "");
        Save();
    }

    /// <summary>Brings the preferences to the disk too, since the file's copy stands in them.</summary>
    private void Save() => ProtoIO.SaveToFile(snapshotSyncFileName, activeSnapshot);
}
