using System.Text;
using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>Loads the player's progress, and loses none of it when one of its copies is damaged.</summary>
public static class SaveFiles
{
    private static readonly HostSlot<HashSet<string>> LostOfHost = new(static () => []);

    /// <summary>The saves that were there, but of which no copy could be read.</summary>
    public static IReadOnlyCollection<string> Lost => LostOfHost.Value!;

    /// <summary>
    /// Null when there is no such save or nothing of it can be read; the owner starts a new one then. The copy that
    /// isn't used is kept aside, if it differs, before anything is written over it.
    /// </summary>
    /// <param name="fileName">The save.</param>
    /// <param name="mayBeEmpty">False where no bytes at all can only mean that the save was cut off.</param>
    public static T? Load<T>(string fileName, bool mayBeEmpty = true)
        where T : class, new()
    {
        string? text = Host.Current.Preferences.Get(fileName);
        byte[]? entry = text is null ? null : ContentOf(text);
        byte[]? file = ReadFile(fileName);
        if (!ProtoIO.LoadFromBase64String(text, out T? ofEntry) && entry is not null)
        {
            KeepUnreadable(fileName, entry);
        }

        ofEntry = mayBeEmpty || entry is not [] ? ofEntry : null;
        if (ofEntry is not null && (file is not { Length: > 0 } || file.AsSpan().SequenceEqual(entry)))
        {
            return ofEntry;
        }

        if (!ProtoIO.LoadFromByteStream(file, out T? ofFile) && file is not null)
        {
            KeepUnreadable(fileName, file);
        }

        ofFile = mayBeEmpty || file is not [] ? ofFile : null;
        if (ofEntry is null && ofFile is null && VxFileIO.instance.FileExists(fileName))
        {
            LostOfHost.Value!.Add(fileName);
        }

        if (ofFile is null)
        {
            return ofEntry;
        }

        // The entry is written first, so it is the newer one, unless it has been emptied.
        if (ofEntry is not null && entry!.Length > 0)
        {
            Host.Current.Log.Warning(
                $"The two copies of {fileName} differ; the file is kept as {Host.Current.Data.KeepAside(fileName, file, "other")}"
            );
            return ofEntry;
        }

        // Whoever reads the save after its owner, as the cloud sync does, must find the same.
        Host.Current.Preferences.Set(fileName, Convert.ToBase64String(file!));
        return ofFile;
    }

    private static byte[]? ReadFile(string fileName)
    {
        try
        {
            return Host.Current.Data.Read(fileName);
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            Host.Current.Log.Error($"{fileName} can't be opened: {error.Message}");
            return null;
        }
    }

    private static byte[] ContentOf(string entry)
    {
        byte[] content = new byte[entry.Length];
        return Convert.TryFromBase64String(entry, content, out int length)
            ? content[..length]
            : Encoding.UTF8.GetBytes(entry);
    }

    private static void KeepUnreadable(string fileName, byte[] content)
    {
        string kept = Host.Current.Data.KeepAside(fileName, content);
        Host.Current.Log.Error($"{fileName} can't be read; what it holds is kept as {kept}");
    }
}
