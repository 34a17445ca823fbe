using System.Globalization;
using System.Text;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The level files that the editor reads and writes.</summary>
public sealed class LevelFolder
{
    private readonly DiskFolder folder;

    public LevelFolder(string path)
    {
        folder = new DiskFolder(path);
        foreach (string file in Directory.GetFiles(folder.Path, "*.txt").Order(StringComparer.Ordinal))
        {
            files.Add(RefuseSharedName(Read(file)));
        }

        levels = new LevelDB { levels = [.. files.Select(file => file.Level).OfType<LevelDefinition>()] };
    }

    public List<Entry> files { get; } = [];

    /// <summary>The levels without mistakes, in the form that the game uses.</summary>
    public LevelDB levels { get; }

    /// <summary>Adds an empty level at the end of the list. Its file is written when it is first saved.</summary>
    public Entry AddLevel()
    {
        int number = files.Select(static file => NumberOf(file.Name)).DefaultIfEmpty().Max() + 1;
        while (files.Exists(file => file.Level?.name == $"new-level-{number}"))
        {
            number++;
        }

        LevelDefinition level = new() { name = $"new-level-{number}", goals = { movesCount = 25 } };
        level.size.width = 9;
        level.size.height = 9;
        level.ListColors(ColorCheck.Safe);
        level.EnsureSizeAndInit();
        Entry added = new($"{number:00}-new-level.txt", level, null);
        files.Add(added);
        levels.levels.Add(level);
        return added;
    }

    /// <summary>Remembers the present state of the level for <see cref="Undo"/>.</summary>
    public static void Remember(Entry entry)
    {
        string text = LevelWriter.Write(entry.Level!);
        if (!entry.Before.TryPeek(out string? last) || last != text)
        {
            entry.Before.Push(text);
        }
    }

    /// <summary>Restores the state that was remembered last; false if there is none.</summary>
    public bool Undo(Entry entry)
    {
        if (!entry.Before.TryPop(out string? text))
        {
            return false;
        }

        LevelDefinition level = new LevelReader(entry.Name, text).Read().Level;
        levels.levels[levels.levels.IndexOf(entry.Level!)] = level;
        entry.Level = level;
        return true;
    }

    /// <summary>Replaces the file. The old content is kept in another file beside it.</summary>
    public void Save(Entry entry)
    {
        if (entry.Level is null)
        {
            return;
        }

        // Throws if the text can't be read again: it must not replace the file.
        string text = LevelWriter.Write(entry.Level);
        _ = new LevelReader(entry.Name, text).Read();
        if (folder.Read(entry.Name) is { } before)
        {
            text = CommentsOf(Encoding.UTF8.GetString(before)) + text;
            folder.Write(entry.Name + ".before", before);
        }

        byte[] saved = Encoding.UTF8.GetBytes(text);
        folder.Write(entry.Name, saved);
        entry.Known = saved;
    }

    /// <summary>
    /// Whether the file was changed, renamed or deleted outside the editor since it was last read or saved here.
    /// </summary>
    public bool HasChangedOutside(Entry entry) => !folder.Read(entry.Name).AsSpan().SequenceEqual(entry.Known);

    /// <summary>Returns the number at the beginning of a file's name, which is that of its stage.</summary>
    private static int NumberOf(string name)
    {
        string digits = string.Concat(name.TakeWhile(char.IsAsciiDigit));
        return int.TryParse(digits, CultureInfo.InvariantCulture, out int number) ? number : 0;
    }

    /// <summary>
    /// Returns all comments of a file. They are written at the top, because the rest of the file is created again.
    /// </summary>
    private static string CommentsOf(string text) =>
        string.Concat(
            text.Split('\n')
                .Where(static line => line.Contains('#'))
                .Select(static line => line[line.IndexOf('#')..].TrimEnd() + "\n")
        );

    /// <summary>
    /// Refuses a level without a name, or with the name of another file's level: levels are found by name, so changes
    /// would go into the other file.
    /// </summary>
    private Entry RefuseSharedName(Entry entry)
    {
        if (entry.Level is not { } level)
        {
            return entry;
        }

        if (string.IsNullOrEmpty(level.name))
        {
            return new Entry(entry.Name, null, $"{entry.Name}: the level has no name");
        }

        return files.Find(file => file.Level?.name == level.name) is { } other
            ? new Entry(entry.Name, null, $"{entry.Name}: {other.Name} has the name '{level.name}' already")
            : entry;
    }

    private static Entry Read(string path)
    {
        string name = Path.GetFileName(path);
        try
        {
            byte[] known = File.ReadAllBytes(path);
            return new Entry(name, LevelFile.Read(path).Level, null) { Known = known };
        }
        catch (LevelFormatException fault)
        {
            return new Entry(name, null, $"{name}({fault.Line}): {fault.Reason}");
        }
        catch (Exception fault) when (fault is IOException or UnauthorizedAccessException)
        {
            return new Entry(name, null, fault.Message);
        }
    }

    /// <summary>
    /// A file with its level, or with the reason why it can't be read. Such a file is never overwritten.
    /// </summary>
    public sealed class Entry(string name, LevelDefinition? level, string? fault)
    {
        public string Name { get; } = name;

        public LevelDefinition? Level { get; internal set; } = level;

        public string? Fault { get; } = fault;

        /// <summary>The file's content when it was last read or saved; null if it was never saved.</summary>
        internal byte[]? Known { get; set; }

        /// <summary>The earlier states of the level, the last one on top.</summary>
        internal Stack<string> Before { get; } = [];
    }
}
