using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Log lines that only a developer's build writes.</summary>
public static class VxDebug
{
    public static void Log(string text) => DebugLog(text);

    public static void DebugLog(int number) => DebugLog($"{number}");

    public static void DebugLog(string text)
    {
        if (ConfigBase.instance.debug)
        {
            Host.Current.Log.Info(text);
        }
    }
}
