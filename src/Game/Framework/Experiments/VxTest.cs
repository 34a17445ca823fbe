namespace Corvella.Framework;

/// <summary>The values that experiments may change in this game.</summary>
public static class VxTest
{
    /// <summary>Names another list of stages.</summary>
    public static string? stagesDBName => VxAB.GetString("StagesDBName", null);

    /// <summary>Names other settings of the board.</summary>
    public static string? settingsDBName => VxAB.GetString("SettingsDBName", null);

    /// <summary>Which look the particles on the board have.</summary>
    public static int match3ParticlesVariant => VxAB.GetInt("Match3ParticlesVariant", 0);

    /// <summary>Whether hints on later stages come sooner and show better moves.</summary>
    public static bool showAdaptiveShowMatch => VxAB.GetBool("adaptiveShowMatch", false);
}
