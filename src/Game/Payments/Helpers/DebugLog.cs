using Corvella.Engine;

namespace Corvella.Payments;

/// <summary>Writes to the log. The methods with the name of a colour add a tag for it.</summary>
public static class DebugLog
{
    public static void Log(string text) => Host.Current.Log.Info(text);

    public static void LogWarning(string text) => Host.Current.Log.Warning(text);

    public static void LogError(string text) => Host.Current.Log.Error(text);

    public static void Red(string text) => Log("red", text);

    public static void Yellow(string text) => Log("yellow", text);

    public static void Green(string text) => Log("green", text);

    public static void Blue(string text) => Log("blue", text);

    public static void Orange(string text) => Log("orange", text);

    public static void Purple(string text) => Log("purple", text);

    public static void Black(string text) => Log("black", text);

    public static void Grey(string text) => Log("grey", text);

    private static void Log(string color, string text) => Log($"<color={color}>{text}</color>");
}
