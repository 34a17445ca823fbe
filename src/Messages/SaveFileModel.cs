using ProtoBuf;
using ProtoBuf.Meta;

#pragma warning disable PBN9001 // compile-time models are new in the library

namespace ProtoModels;

/// <summary>
/// The code that reads and writes the save files, made by the build. It stands apart from that of all other messages
/// because the runtime takes long to load a model of many types, and the player record is wanted at the start.
/// </summary>
[ProtoModel]
[ProtoSerializable(typeof(AnalyticsDAO))]
[ProtoSerializable(typeof(AppRateDAO))]
[ProtoSerializable(typeof(CloudSyncData))]
[ProtoSerializable(typeof(CloudSyncInfo))]
[ProtoSerializable(typeof(DecoratingRooms))]
[ProtoSerializable(typeof(EventLog))]
[ProtoSerializable(typeof(Match3Stages))]
[ProtoSerializable(typeof(OwnedItemsDAO))]
[ProtoSerializable(typeof(PlayerModel))]
[ProtoSerializable(typeof(RequestCache))]
[ProtoSerializable(typeof(RequestsBackendStorage))]
[ProtoSerializable(typeof(RoomDecoration))]
[ProtoSerializable(typeof(SnapshotSyncInfo))]
internal sealed partial class SaveFileModel : TypeModel;
