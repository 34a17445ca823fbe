// The smallest declarations of types that the board names and whose owners come later. Delete yours when you push it.
using System.Numerics;
using Corvella.Engine;
using Corvella.Persistence;

namespace VxMatch3
{
    public enum PowerupType
    {
        Hammer = 0,
        PowerHammer = 1,
    }

    public sealed class PowerupsDB
    {
        public sealed class PowerupDefinition
        {
            public PowerupType type;
            public long ownedCount;
            public long usedCount;
        }
    }

    public sealed class PowerupPlacementHandler
    {
        public record struct InitArguments
        {
            public PowerupsDB.PowerupDefinition powerup;
            public Match3Game game;
            public Action<PlacementCompleteArguments> onComplete;
        }

        public record struct PlacementCompleteArguments
        {
            public InitArguments initArguments;
            public bool isSuccess;
            public Slot? targetSlot;
            public readonly bool isCancel => !isSuccess;
        }
    }

    public sealed class BuyMovesPricesConfig
    {
        public sealed class OfferConfig
        {
            public int movesCount { get; set; }
            public SingleCurrencyPrice price { get; set; } = new();
            public List<PowerupDefinition> powerups { get; set; } = [];

            public sealed class PowerupDefinition
            {
                public ChipType powerupType { get; set; }
                public int count { get; set; }
            }
        }
    }
}

namespace Corvella.Framework
{
    public static class VxTest
    {
        public static string settingsDBName => "";
        public static int match3ParticlesVariant => 0;

        public static string? stagesDBName => null;
    }
}
