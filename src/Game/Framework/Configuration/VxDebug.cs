using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Writes to the log, but only if <see cref="ConfigBase.debug"/> is set.</summary>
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
