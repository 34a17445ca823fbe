using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public partial class CollectPointsAction
{
    /// <summary>The points to show, and their place and colour.</summary>
    public struct InitArguments
    {
        /// <summary>The value shown and added to the score.</summary>
        public int count;

        /// <summary>The number of earlier matches in the move, up to 5. Each makes the shown number bigger.</summary>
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

    /// <summary>What brings points, how many, and how the number looks.</summary>
    public sealed class Settings
    {
        /// <summary>Whether anything brings points.</summary>
        public bool enabled { get; set; }
        public bool enableForPowerupCreate { get; set; }
        public bool enableForPowerupBlow { get; set; }
        public bool enableForGoals { get; set; }

        /// <summary>The points for a layer of an obstacle.</summary>
        public int blockerCount { get; set; } = 30;

        /// <summary>The points for a match, a piece or a cell.</summary>
        public int count { get; set; } = 60;

        /// <summary>
        /// The points for a powerup that goes off, and for each cell of a match that makes a powerup.
        /// </summary>
        public int powerupCount { get; set; } = 100;
        public float fadeFrom { get; set; }
        public float fadeTo { get; set; }
        public float scaleFrom { get; set; }
        public float scaleTo { get; set; }

        /// <summary>The final scale of a number after <see cref="maxMatches"/> earlier matches in the move.</summary>
        public float scaleToEnd { get; set; }
        public float scaleToBlocker { get; set; }
        public int maxMatches { get; set; }
        public Curve? scaleCurve { get; set; }

        /// <summary>Seconds until the number has appeared and is added to the score.</summary>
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
