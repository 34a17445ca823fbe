using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Framework;

/// <content>
/// Records how often the game was started and when it was last closed. The game doesn't use this: it counts its
/// sessions in `RecordQueue`.
/// </content>
public sealed partial class Analytics
{
    private const string FileName = "ans.bytes";

    public AnalyticsDAO model { get; private set; } = new();

    /// <summary>Seconds since the game was last closed.</summary>
    public float secondsTillExited =>
        (float)TimeSpan.FromTicks(Host.Current.Clock.UtcNow.Ticks - model.lastTimeWhenExited).TotalSeconds;

    public override void Init() =>
        model = ProtoIO.LoadFromFile(FileName, out AnalyticsDAO? stored)
            ? stored
            : new AnalyticsDAO { version = VxPlayerSettings.instance.Model.version };

    public void Save() => ProtoIO.SaveToFile(FileName, model);

    public void SetExited()
    {
        model.lastTimeWhenExited = Host.Current.Clock.UtcNow.Ticks;
        Save();
    }

    public void IncSessionNum()
    {
        model.sessionNum++;
        Save();
    }
}
