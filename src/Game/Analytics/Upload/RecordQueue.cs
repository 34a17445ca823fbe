using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Telemetry;

/// <summary>The records that wait to be sent, oldest first, and the count of sessions. Every change is saved.</summary>
public sealed class RecordQueue
{
    private const string FileName = "analytics.bytes";

    private readonly EventLog model = Load();

    public int SessionNum => model.sessionNum;

    public IReadOnlyList<EventLog.Event> Records => events;

    private List<EventLog.Event> events => model.events ??= [];

    public void CountSession()
    {
        model.sessionNum++;
        Save();
    }

    public void Add(string json)
    {
        events.Add(new EventLog.Event { dataJSON = json, time = Host.Current.Clock.UtcNow.Ticks });
        Save();
    }

    public List<EventLog.Event> Take(int most)
    {
        List<EventLog.Event> oldest = events[..Math.Min(most, events.Count)];
        events.RemoveRange(0, oldest.Count);
        Save();
        return oldest;
    }

    public void PutBack(List<EventLog.Event> records)
    {
        events.InsertRange(0, records);
        Save();
    }

    public void Reset()
    {
        events.Clear();
        model.sessionNum = 0;
        Save();
    }

    private static EventLog Load()
    {
        try
        {
            return ProtoIO.LoadFromByteStream(Host.Current.Data.Read(FileName), out EventLog? kept) ? kept : new();
        }
        catch (Exception error) when (DataFolder.IsRefusal(error))
        {
            return new EventLog();
        }
    }

    /// <summary>Without a copy in the preferences: up to half a megabyte would be written anew with every save of the game.</summary>
    private void Save() => Host.Current.Data.Write(FileName, ProtoIO.SerializeToByteArray(model));
}
