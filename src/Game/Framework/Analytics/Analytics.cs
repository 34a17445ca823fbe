using Corvella.Engine;
using Corvella.Persistence;
using ProtoModels;

namespace Corvella.Framework;

/// <summary>What the game reports about its players: the events, and a record of the game's launches.</summary>
public sealed partial class Analytics : BehaviourSingletonInit<Analytics>
{
    private const string FileName = "ans.bytes";

    private AnalyticsDAO model = new();

    public float secondsTillExited =>
        (float)TimeSpan.FromTicks(Host.Current.Clock.UtcNow.Ticks - model.lastTimeWhenExited).TotalSeconds;

    public override void Init() =>
        model =
            SaveFiles.Load<AnalyticsDAO>(FileName)
            ?? new AnalyticsDAO { version = VxPlayerSettings.instance.Model.version };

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
