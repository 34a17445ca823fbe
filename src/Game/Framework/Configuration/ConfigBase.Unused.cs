using Corvella.Engine;

namespace Corvella.Framework;

/// <content>Methods that the game doesn't use.</content>
public sealed partial class ConfigBase
{
    public bool IsSyncEnabledInCurrentScene() =>
        string.IsNullOrEmpty(menuSceneName) || Host.Current.Scenes.Main?.Name == menuSceneName;

    public string? GetMatchServerAppName()
    {
        bool usesTestServer = debug && !returnSameMatchServerAppNameWhenDebug;
        return usesTestServer ? matchServerApp + "testing" : matchServerApp;
    }

    public string GetSuggestionUrl(string playerName, string appName, string? pid) =>
        FormAddress(suggestionUrl, playerName, appName, pid);

    public string GetBugReportUrl(string playerName, string appName, string? pid) =>
        FormAddress(bugReportUrl, playerName, appName, pid);

    /// <summary>Adds the player's data to an address, escaped so that a name can't add parameters.</summary>
    private static string FormAddress(string? form, string playerName, string appName, string? pid)
    {
        string address = $"{form}?player_name={Uri.EscapeDataString(playerName)}&game={Uri.EscapeDataString(appName)}";
        return string.IsNullOrEmpty(pid) ? address : $"{address}&player_id={Uri.EscapeDataString(pid)}";
    }
}
