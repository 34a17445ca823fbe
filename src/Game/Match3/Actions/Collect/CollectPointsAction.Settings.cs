using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public partial class CollectPointsAction
{
    /// <summary>How many points are shown, where, and in which colour.</summary>
    public struct InitArguments
    {
        /// <summary>The value shown and added to the score.</summary>
        public int count;

        /// <summary>The combo step of the value, from 0 to 5: it makes the number bigger.</summary>
        public int matchesCount;
        public Vector3 localPosition;
        public Match3Game game;
        public bool isBlocker;
        public ItemColor itemColor;

        /// <summary>Multiplies a value by the number of matches made in the move, up to six.</summary>
        public void SetCount(int value, int matches)
        {
            matchesCount = Math.Clamp(matches - 1, 0, 5);
            count = value * (matchesCount + 1);
        }
    }

    /// <summary>What brings points, how many, and how their number is shown.</summary>
    public sealed class Settings
    {
        /// <summary>Without it nothing scores.</summary>
        public bool enabled { get; set; }
        public bool enableForPowerupCreate { get; set; }
        public bool enableForPowerupBlow { get; set; }
        public bool enableForGoals { get; set; }

        /// <summary>What a layer of an obstacle is worth.</summary>
        public int blockerCount { get; set; } = 30;

        /// <summary>What a match, a piece or a cell is worth.</summary>
        public int count { get; set; } = 60;

        /// <summary>What a powerup is worth when it goes off, and each cell of a match that makes one.</summary>
        public int powerupCount { get; set; } = 100;
        public float fadeFrom { get; set; }
        public float fadeTo { get; set; }
        public float scaleFrom { get; set; }
        public float scaleTo { get; set; }

        /// <summary>End scale of a number at the combo step <see cref="maxMatches"/>.</summary>
        public float scaleToEnd { get; set; }
        public float scaleToBlocker { get; set; }
        public int maxMatches { get; set; }
        public Curve? scaleCurve { get; set; }

        /// <summary>Seconds until the number has appeared and counts.</summary>
        public float appearDuration { get; set; }
        public Vector3 travelOffset { get; set; }
        public float travelDuration { get; set; }
        public Curve? travelFadeCurve { get; set; }
        public float finalAlpha { get; set; }
        public List<ColorForItemColor> itemColors { get; set; } = [];

        public Color GetColor(ItemColor itemColor)
        {
            foreach (ColorForItemColor entry in itemColors)
            {
                if (entry.itemColor == itemColor)
                {
                    return entry.color;
                }
            }

            return new Color(1, 1, 1);
        }

        /// <summary>The colour of the points for pieces of one colour.</summary>
        public sealed class ColorForItemColor
        {
            public ItemColor itemColor { get; set; }
            public Color color { get; set; }
        }
    }
}
