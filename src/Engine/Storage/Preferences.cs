using System.Text.Json;

namespace Corvella.Engine;

/// <summary>Short texts by key, kept in one file. An empty text is an entry; an absent key is none.</summary>
public sealed class Preferences
{
    private const string FileName = "preferences.json";

    private readonly DataFolder folder;
    private readonly Dictionary<string, string> entries;

    public Preferences(DataFolder folder, Log log)
    {
        this.folder = folder;
        entries = Load(folder, log);
    }

    public bool Has(string key) => entries.ContainsKey(key);

    public string? Get(string key) => entries.GetValueOrDefault(key);

    public void Set(string key, string text) => entries[key] = text;

    public void Remove(string key) => entries.Remove(key);

    /// <summary>Writes all entries to the disk.</summary>
    public void Save() => folder.Write(FileName, JsonSerializer.SerializeToUtf8Bytes(entries));

    private static Dictionary<string, string> Load(DataFolder folder, Log log)
    {
        byte[]? content = folder.Read(FileName);
        if (content is null)
        {
            return [];
        }

        try
        {
            Dictionary<string, string>? entries = JsonSerializer.Deserialize<Dictionary<string, string>>(content);
            return entries?.ContainsValue(null!) == false ? entries : throw new JsonException("a text is missing");
        }
        catch (JsonException error)
        {
            log.Error($"{FileName} can't be read and is kept as {folder.KeepAside(FileName, content)}: {error.Message}");
            return [];
        }
    }
}
