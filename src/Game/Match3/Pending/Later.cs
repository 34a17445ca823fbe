// The smallest declarations of types that the board names and whose owners come later. Delete yours when you push it.
namespace Corvella.Framework
{
    public static class VxTest
    {
        public static string settingsDBName => "";
        public static int match3ParticlesVariant => 0;
        public static bool showAdaptiveShowMatch => false;

        public static string? stagesDBName => null;
    }
}
