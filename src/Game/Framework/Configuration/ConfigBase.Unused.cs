using Corvella.Engine;

namespace Corvella.Framework;

/// <content>
/// The game doesn't use these: it syncs in every scene, has no matches against others, and whoever has something to say
/// writes a mail.
/// </content>
public sealed partial class ConfigBase
{
    public bool IsSyncEnabledInCurrentScene() =>
        string.IsNullOrEmpty(menuSceneName) || Host.Current.Scenes.Main?.Name == menuSceneName;

    public string? GetMatchServerAppName() =>
        debug && !returnSameMatchServerAppNameWhenDebug ? matchServerApp + "testing" : matchServerApp;

    public string GetSuggestionUrl(string playerName, string appName, string? pid) =>
        FormAddress(suggestionUrl, playerName, appName, pid);

    public string GetBugReportUrl(string playerName, string appName, string? pid) =>
        FormAddress(bugReportUrl, playerName, appName, pid);

    /// <summary>A player's name may hold any sign, so it is escaped: it must not add parameters of its own.</summary>
    private static string FormAddress(string? form, string playerName, string appName, string? pid)
    {
        string address = $"{form}?player_name={Uri.EscapeDataString(playerName)}&game={Uri.EscapeDataString(appName)}";
        return string.IsNullOrEmpty(pid) ? address : $"{address}&player_id={Uri.EscapeDataString(pid)}";
    }
}
