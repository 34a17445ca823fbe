using System.Globalization;
using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Backend;

/// <summary>The synced save files at one moment, of this device or of the server. There is none of which a part can't be read.</summary>
internal sealed class Snapshot
{
    private readonly List<(string Name, byte[] Content)> files = [];

    /// <summary>
    /// The same for the same progress, whoever wrote it when, and whatever the game has noted on the side. A server may leave
    /// out a file without content.
    /// </summary>
    public string Digest => field ??= Hash.getHashSha256(string.Join(' ', Resolver.FilesToSync()!.Select(Played)));

    private static ConflictResolverBase Resolver => ConflictResolverBase.instance!;

    public static Snapshot? OfDevice(WatchedFileIO layer) => Gather(_ => true, layer.ReadForUpload);

    /// <summary>Only the synced files are taken from a reply: no server names what is written on this machine.</summary>
    public static Snapshot? OfServer(CloudSyncData reply) =>
        Gather(name => reply.GetFile(name) is not null, name => Base64Text.Decode(reply.GetFile(name)!.data ?? ""));

    /// <summary>Just these files; one that the server lacks is empty.</summary>
    public static Snapshot? OfServer(CloudSyncData reply, List<string> names) =>
        Gather(names.Contains, name => Base64Text.Decode(reply.GetFile(name)?.data ?? ""));

    /// <summary>The files for which the device has no snapshot.</summary>
    public static List<string> Unreadable(WatchedFileIO layer) =>
        ConflictResolverBase.instance?.FilesToSync()?.FindAll(name => Gather(name.Equals, layer.ReadForUpload) is null)
        ?? [];

    /// <summary>Also of a device on which a file is damaged: the others are worth keeping.</summary>
    public static void KeepAsideWhatCanBeRead(WatchedFileIO layer)
    {
        Snapshot rest = new();
        foreach (string name in ConflictResolverBase.instance?.FilesToSync() ?? [])
        {
            rest.files.Add((name, layer.ReadForUpload(name) ?? []));
        }

        rest.KeepAside("device");
    }

    public CloudSyncData GetSnapshotForSync(int version, string guid)
    {
        CloudSyncData message = new() { snapshotId = version, snapshotGUID = guid };
        foreach ((string name, byte[] content) in files)
        {
            message.files.Add(
                new()
                {
                    key = name,
                    guid = "",
                    data = Convert.ToBase64String(content),
                }
            );
        }

        return message;
    }

    /// <summary>Writes all files past the sync. They reach the disk together, with the step's end.</summary>
    public void Replace()
    {
        foreach ((string name, byte[] content) in files)
        {
            VxFileIO.instance.Write(name, ConflictResolverBase.instance!.ForDevice(name, content));
        }
    }

    /// <summary>Keeps the loser of a conflict in the data folder, as "st.bytes.device-20260131-184500" and so on.</summary>
    public void KeepAside(string side)
    {
        string reason = $"{side}-{Host.Current.Clock.Now.ToString("yyyyMMdd-HHmmss", CultureInfo.InvariantCulture)}";
        files.ForEach(file => Host.Current.Data.KeepAside(file.Name, file.Content, reason));
        Host.Current.Log.Info($"The {side}'s progress gives way, and is kept in the files that end in .{reason}");
    }

    private string Played(string name) =>
        $"{name}:{Convert.ToBase64String(Resolver.WhatWasPlayed(name, files.Find(file => file.Name == name).Content ?? []))}";

    private static Snapshot? Gather(Predicate<string> isThere, Func<string, byte[]?> read)
    {
        Snapshot snapshot = new();
        ConflictResolverBase? resolver = ConflictResolverBase.instance;
        foreach (string name in resolver?.FilesToSync()?.FindAll(isThere) ?? [])
        {
            if (read(name) is not { } content || !resolver!.CanLoad(name, content))
            {
                return null;
            }

            snapshot.files.Add((name, content));
        }

        return snapshot.files.Count > 0 ? snapshot : null;
    }
}
