using BenchmarkDotNet.Attributes;
using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Bench.Messages;

/// <summary>What a save and a load of the player record cost the running game, disk included.</summary>
public class SaveBenchmarks
{
    private const string FileName = "player.bytes";

    private readonly TempFolder folder = new();
    private HeadlessHost host = null!;
    private WriteBehindFolder data = null!;
    private PlayerModel record = null!;

    [GlobalSetup]
    public void Setup()
    {
        data = new WriteBehindFolder(new DiskFolder(folder.Path), new Log());
        host = new HeadlessHost(data: data);
        host.Data.Write(FileName, File.ReadAllBytes(PlayerRecordBenchmarks.RecordFile));
        record = SaveFiles.Load<PlayerModel>(FileName)!;
    }

    [GlobalCleanup]
    public void Cleanup()
    {
        host.Dispose();
        data.Dispose();
        folder.Dispose();
    }

    /// <summary>As the game does it: the disk follows on another thread.</summary>
    [Benchmark]
    public bool Save() => ProtoIO.SaveToFile(FileName, record);

    [Benchmark]
    public void SaveToTheDisk()
    {
        Save();
        data.Finish();
    }

    [Benchmark]
    public PlayerModel? Load() => SaveFiles.Load<PlayerModel>(FileName);
}
