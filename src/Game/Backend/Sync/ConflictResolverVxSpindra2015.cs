using Corvella.Persistence;
using ProtoModels;
using VxMatch3;

namespace Corvella.Backend;

/// <summary>
/// Keeps the side that has passed more stages; then the one with more coins; then the device's. But an account's own save
/// gives way to no other account's, and nobody's to one that was never played on.
/// </summary>
public sealed class ConflictResolverVxSpindra2015 : ConflictResolverBase
{
    private const string PlayerFile = "player.bytes";
    private const string RatingFile = "internalRB.byte";

    public List<string> filesToSync = [];

    /// <summary>The side whose progress is kept.</summary>
    private enum ConflictVersion
    {
        Local = 0,
        Remote = 1,
    }

    public override int DeviceProgress => Match3StagesDB.instance?.passedStages ?? 0;

    public override List<string> FilesToSync() => filesToSync;

    public override bool CanLoad(string name, byte[] content) =>
        name switch
        {
            PlayerFile => content.Length > 0 && ProtoIO.LoadFromByteStream(content, out PlayerModel? _),
            "st.bytes" => ProtoIO.LoadFromByteStream(content, out Match3Stages? _),
            "r.bytes" => ProtoIO.LoadFromByteStream(content, out RoomDecoration? _),
            "playerInventory.bytes" => ProtoIO.LoadFromByteStream(content, out OwnedItemsDAO? _),
            RatingFile => ProtoIO.LoadFromByteStream(content, out AppRateDAO? _),
            _ => true,
        };

    /// <summary>There is none before the first question about a rating.</summary>
    public override bool MayBeMissing(string name) => name == RatingFile;

    public override byte[] WhatWasPlayed(string name, byte[] content) =>
        name switch
        {
            PlayerFile => PlayedPart.Of<PlayerModel>(content, PlayedPart.Keep),
            "st.bytes" => PlayedPart.Of<Match3Stages>(content, PlayedPart.Keep),
            "r.bytes" => PlayedPart.Of<RoomDecoration>(content, PlayedPart.Keep),
            "playerInventory.bytes" => PlayedPart.Of<OwnedItemsDAO>(content, PlayedPart.Keep),
            RatingFile => [],
            _ => content,
        };

    /// <summary>The account is the key to the player's progress: it stays on the device.</summary>
    public override byte[] ForServer(string name, byte[] content) =>
        Changed(name, content, static player => (player.facebookPlayerId, player.applePlayerId) = (null, null));

    public override byte[] ForDevice(string name, byte[] content)
    {
        PlayerModel own = VxPlayerSettings.instance.Model;
        return Changed(
            name,
            content,
            player => (player.facebookPlayerId, player.applePlayerId) = (own.facebookPlayerId, own.applePlayerId)
        );
    }

    public override bool IsSetback(CloudSyncData serverData) =>
        Match3StagesDB.instance is { } stages && stages.ModelFromData(serverData).passedStages < stages.passedStages;

    public override bool ResolveConflict(VxSnapshotCloudSync.CloudSyncConflict conflict)
    {
        Match3StagesDB stages = Match3StagesDB.instance!;
        VxPlayerSettings player = VxPlayerSettings.instance;
        VersionArguments local = VersionArguments.Of(stages.passedStages, player);
        VersionArguments remote = VersionArguments.Of(
            stages.ModelFromData(conflict.serverData).passedStages,
            player.CreateFromData(conflict.serverData)
        );
        List<(string Name, int ProgressThen)> lost = conflict.lostSaves;
        ConflictVersion better = GetVersionToResolve(local, remote);
        bool isLevel = local with { coins = remote.coins } == remote;
        if (isLevel && (conflict.hasDeviceJustBegun || conflict.isPerhapsNone))
        {
            // An old save has more coins where something was bought since: here it counts who played last.
            bool isServerBetter = conflict.hasDeviceJustBegun || conflict.isServerPlayedLast;
            better = isServerBetter ? ConflictVersion.Remote : ConflictVersion.Local;
        }

        // A device that has lost a save isn't as good as the server by being level with it.
        bool isDeviceBetter =
            lost.Count > 0 ? local.stagesPassed > remote.stagesPassed : better == ConflictVersion.Local;
        if (isDeviceBetter && local.isPlayed && !conflict.isDeviceAnothers)
        {
            // Of a lost save and its successor, the one is kept that more stages have gone into.
            conflict.ResolveConflictUsingLocalVersion(
                lost.FindAll(save => local.stagesPassed - save.ProgressThen <= remote.stagesPassed)
                    .ConvertAll(static save => save.Name)
            );
        }
        else
        {
            conflict.ResolveConflictUsingServerVersion();
        }

        return true;
    }

    private static byte[] Changed(string name, byte[] content, Action<PlayerModel> change)
    {
        if (name != PlayerFile || content is [] || !ProtoIO.LoadFromByteStream(content, out PlayerModel? player))
        {
            return content;
        }

        change(player);
        return ProtoIO.SerializeToByteArray(player) ?? content;
    }

    private static ConflictVersion GetVersionToResolve(VersionArguments local, VersionArguments remote) =>
        (local.isPlayed, local.stagesPassed, local.coins).CompareTo(
            (remote.isPlayed, remote.stagesPassed, remote.coins)
        ) >= 0
            ? ConflictVersion.Local
            : ConflictVersion.Remote;

    /// <summary>What two sides are compared by.</summary>
    private readonly record struct VersionArguments(bool isPlayed, int stagesPassed, long coins)
    {
        public static VersionArguments Of(int stagesPassed, VxPlayerSettings player) =>
            new(
                stagesPassed > 0 || !player.hasNewPlayersMoney,
                stagesPassed,
                player.walletManager.CurrencyCount(CurrencyType.coins)
            );
    }
}
