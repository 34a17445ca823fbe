using System.Collections.Concurrent;

namespace Corvella.Engine;

/// <summary>Files in memory, for tests and for tools that play games.</summary>
public sealed class MemoryFolder : DataFolder
{
    private readonly ConcurrentDictionary<string, byte[]> files = [];

    public IEnumerable<string> Names => files.Keys;

    public override bool Exists(string name) => files.ContainsKey(name);

    public override byte[]? Read(string name) => files.GetValueOrDefault(name)?.ToArray();

    public override void Write(string name, ReadOnlySpan<byte> content) => files[name] = content.ToArray();

    public override void Delete(string name) => files.TryRemove(name, out _);
}
