using BenchmarkDotNet.Attributes;
using ProtoModels;

namespace Corvella.Bench.Messages;

/// <summary>Measures how long it takes to encode and decode the player's record after a year of play.</summary>
[MemoryDiagnoser]
public class PlayerRecordBenchmarks
{
    private readonly ProtoSerializer serializer = ProtoSerializer.Instance;
    private readonly int key = ProtoSerializer.Instance.GetKeyImpl(typeof(PlayerModel));

    private readonly byte[] encoded = File.ReadAllBytes(RecordFile);
    private readonly object record;

    public PlayerRecordBenchmarks() => record = serializer.Deserialize(key, null, encoded)!;

    internal static string RecordFile => Path.Combine(AppContext.BaseDirectory, "Messages", "player.bytes");

    [Benchmark]
    public void Encode() => serializer.Serialize(key, record, new MemoryStream(encoded.Length));

    [Benchmark]
    public object? Decode() => serializer.Deserialize(key, null, encoded);
}
