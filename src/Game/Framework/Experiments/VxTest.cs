namespace Corvella.Framework;

/// <summary>The values that experiments may change in this game.</summary>
public static class VxTest
{
    private const string StagesDBName = "StagesDBName";
    private const string SettingsDBName = "SettingsDBName";
    private const string Match3ParticlesVariant = "Match3ParticlesVariant";
    private const string AdaptiveShowMatch = "adaptiveShowMatch";

    /// <summary>An experiment that changed any other would change nothing.</summary>
    public static readonly string[] Names = [StagesDBName, SettingsDBName, Match3ParticlesVariant, AdaptiveShowMatch];

    /// <summary>Names another list of stages.</summary>
    public static string? stagesDBName => VxAB.GetString(StagesDBName, null);

    /// <summary>Names other settings of the board.</summary>
    public static string? settingsDBName => VxAB.GetString(SettingsDBName, null);

    /// <summary>Which look the particles on the board have.</summary>
    public static int match3ParticlesVariant => VxAB.GetInt(Match3ParticlesVariant, 0);

    /// <summary>Whether hints on later stages come sooner and show better moves.</summary>
    public static bool showAdaptiveShowMatch => VxAB.GetBool(AdaptiveShowMatch, false);
}
