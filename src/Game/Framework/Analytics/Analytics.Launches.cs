using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Framework;

/// <content>
/// The launch record: how often the game was started, and when it was last left. The game doesn't keep it up: its
/// sessions are counted with what is uploaded (`RecordQueue`).
/// </content>
public sealed partial class Analytics
{
    private const string FileName = "ans.bytes";

    public AnalyticsDAO model { get; private set; } = new();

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
