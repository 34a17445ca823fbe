using Corvella.Engine;

namespace Corvella.Framework;

public static partial class VxUtil
{
    /// <summary>Colours that distinguish objects in developers' tools.</summary>
    public static class ColorProvider
    {
        private static readonly Color[] Cycle =
        [
            new(1, 0, 0),
            new(0, 1, 0),
            new(0, 0, 1),
            new(0, 1, 1),
            new(0.5f, 0.5f, 0.5f),
            new(1, 0, 1),
            new(1, 1, 1),
            new(1, 0.92156863f, 0.015686275f),
        ];

        public static Color GetColor(int index) => Cycle[Math.Max(0, index) % Cycle.Length];
    }
}
