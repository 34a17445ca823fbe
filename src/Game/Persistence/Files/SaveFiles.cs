using System.Text;
using Corvella.Engine;

namespace Corvella.Persistence;

/// <summary>Loads the player's progress, and loses none of it when one of its copies is damaged.</summary>
public static class SaveFiles
{
    /// <summary>
    /// Null when there is no such save or nothing of it can be read; the owner starts a new one then. What can't be
    /// read is kept aside before anything is written over it.
    /// </summary>
    public static T? Load<T>(string fileName)
        where T : class, new()
    {
        if (!ProtoIO.LoadFromFileLocal(fileName, out T? model) && Host.Current.Preferences.Get(fileName) is { } entry)
        {
            KeepAside(fileName, ContentOf(entry));
        }

        // The entry hides the file, but either may be damaged while the other is whole.
        if (Host.Current.Data.Read(fileName) is not { Length: > 0 } file)
        {
            return model;
        }

        if (!ProtoIO.LoadFromByteStream(file, out T? modelOfFile))
        {
            KeepAside(fileName, file);
        }

        return model ?? modelOfFile;
    }

    private static byte[] ContentOf(string entry)
    {
        byte[] content = new byte[entry.Length];
        return Convert.TryFromBase64String(entry, content, out int length)
            ? content[..length]
            : Encoding.UTF8.GetBytes(entry);
    }

    private static void KeepAside(string fileName, byte[] content)
    {
        string kept = Host.Current.Data.KeepAside(fileName, content);
        Host.Current.Log.Error($"{fileName} can't be read; what it holds is kept as {kept}");
    }
}
