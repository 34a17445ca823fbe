using Corvella.Engine;
using Corvella.Persistence;
using Corvella.Telemetry;
using ProtoModels;

namespace Corvella.Game.Tests.Telemetry;

/// <summary>What it costs to save a full queue of records.</summary>
public sealed class RecordQueueTests
{
    /// <summary>Others keep a copy of every file there, and read that alone.</summary>
    [Fact]
    public void What_waits_in_the_preferences_is_taken_over_once_and_not_lost_on_the_way()
    {
        MemoryFolder disk = new();
        disk.Write("analytics.bytes", Convert.FromHexString("0A0512036F6C64"));
        disk.Write("preferences.json", """{"analytics.bytes":"CgcSBW5ld2VyEAM="}"""u8);
        using WriteBehindFolder data = new(disk, new Log());
        using HeadlessHost host = new(data: data);
        Assert.Equal(("newer", 3), Read());

        data.Finish();
        Assert.True(new Preferences(disk, new Log()).Has("analytics.bytes"));

        host.Step();
        Assert.False(host.Preferences.Has("analytics.bytes"));
        Assert.Equal(("newer", 3), Read());

        static (string?, int) Read() =>
            new RecordQueue() is var queue ? (Assert.Single(queue.Records).dataJSON, queue.SessionNum) : default;
    }

    /// <summary>While the stream is gone this happens every five seconds, and a large array soon costs a full collection.</summary>
    [Fact]
    public void A_full_queue_is_saved_whole_without_being_put_together_in_memory()
    {
        MemoryFolder disk = new();
        Log log = new();
        using WriteBehindFolder data = new(disk, log);
        using HeadlessHost host = new(data: data, log: log);
        RecordQueue queue = new();
        queue.PutBack([.. Enumerable.Range(0, 1000).Select(static i => new EventLog.Event { dataJSON = $"{i, 500}" })]);
        queue.CountSession();

        long before = GC.GetAllocatedBytesForCurrentThread();
        queue.PutBack(queue.Take(100)[1..]);
        long garbage = GC.GetAllocatedBytesForCurrentThread() - before;
        data.Finish();

        Assert.InRange(garbage, 0, 80_000);
        Assert.True(ProtoIO.LoadFromByteStream(disk.Read("analytics.bytes"), out EventLog? saved));
        Assert.Equal(Enumerable.Range(1, 999), saved.events!.Select(static record => int.Parse(record.dataJSON!)));
        Assert.Equal(1, saved.sessionNum);
    }
}
