using BenchmarkDotNet.Attributes;
using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Bench.Messages;

/// <summary>Measures how long it takes to save and load the player's record, including the disk.</summary>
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

    /// <summary>Saves as the game does: another thread writes to the disk.</summary>
    [Benchmark]
    public bool Save() => ProtoIO.SaveToFile(FileName, record);

    [Benchmark]
    public void SaveToTheDisk()
    {
        Save();
        data.Flush();
    }

    [Benchmark]
    public PlayerModel? Load() => SaveFiles.Load<PlayerModel>(FileName);
}
