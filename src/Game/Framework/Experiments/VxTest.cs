namespace Corvella.Framework;

/// <summary>The values that experiments may change in this game.</summary>
public static class VxTest
{
    private const string StagesDBName = "StagesDBName";
    private const string SettingsDBName = "SettingsDBName";
    private const string Match3ParticlesVariant = "Match3ParticlesVariant";
    private const string AdaptiveShowMatch = "adaptiveShowMatch";

    /// <summary>All names that the game reads; an experiment can't change any other value.</summary>
    public static readonly string[] Names = [StagesDBName, SettingsDBName, Match3ParticlesVariant, AdaptiveShowMatch];

    /// <summary>The name of another list of stages; null for the usual one.</summary>
    public static string? stagesDBName => VxAB.GetString(StagesDBName, null);

    /// <summary>The name of other settings of the board; null for the usual ones.</summary>
    public static string? settingsDBName => VxAB.GetString(SettingsDBName, null);

    /// <summary>Which look the particles on the board have.</summary>
    public static int match3ParticlesVariant => VxAB.GetInt(Match3ParticlesVariant, 0);

    /// <summary>Whether hints on later stages come sooner and show better moves.</summary>
    public static bool showAdaptiveShowMatch => VxAB.GetBool(AdaptiveShowMatch, false);
}
