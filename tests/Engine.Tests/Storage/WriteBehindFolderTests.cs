namespace Corvella.Engine.Tests.Storage;

public sealed class WriteBehindFolderTests
{
    private readonly SlowDisk disk = new();
    private readonly Log log = new();

    [Fact]
    public void What_was_written_last_is_read_at_once_and_reaches_the_disk()
    {
        using (WriteBehindFolder folder = new(disk, log))
        {
            disk.Gate.Reset();
            for (byte i = 0; i < 100; i++)
            {
                folder.Write("a", [i]);
                folder.Write("b", [i, i]);
                Assert.Equal([i], folder.Read("a")!);
            }

            Assert.True(folder.Exists("b"));
            Assert.False(disk.Exists("b"));
            disk.Gate.Set();
        }

        Assert.Equal([99], disk.Read("a")!);
        Assert.Equal([99, 99], disk.Read("b")!);
    }

    [Fact]
    public void A_full_disk_is_told_and_tried_again()
    {
        using WriteBehindFolder folder = new(disk, log);
        disk.IsFull = true;
        folder.Write("a", [1]);
        folder.Finish();
        Assert.Contains(log.Recent, entry => entry.Text == "a can't be saved: no space");
        Assert.Equal([1], folder.Read("a")!);

        disk.IsFull = false;
        folder.Write("b", [2]);
        folder.Dispose();
        Assert.Equal([1], disk.Read("a")!);
        Assert.Equal([2], disk.Read("b")!);
    }

    private sealed class SlowDisk : DataFolder
    {
        private readonly MemoryFolder files = new();

        public ManualResetEventSlim Gate { get; } = new(true);

        public bool IsFull { get; set; }

        public override bool Exists(string name) => files.Exists(name);

        public override byte[]? Read(string name) => files.Read(name);

        public override void Write(string name, ReadOnlySpan<byte> content)
        {
            Gate.Wait();
            if (IsFull)
            {
                throw new IOException("no space");
            }

            files.Write(name, content);
        }

        public override void Delete(string name) => files.Delete(name);
    }
}
