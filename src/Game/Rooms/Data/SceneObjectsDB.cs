using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>How a room's drawing is fitted into the window.</summary>
public sealed partial class SceneObjectsDB
{
    public static SceneObjectsDB instance => Host.Current.Assets.Load<SceneObjectsDB>(nameof(SceneObjectsDB)) ?? new();

    /// <summary>The margins for windows with the controls above and below the room.</summary>
    public MarginsInfo maxMargins { get; set; } = new();

    /// <summary>The margins for wide windows, with the controls beside the room.</summary>
    public MarginsInfo minMargins { get; set; } = new();

    /// <summary>Whether the room sways with the pointer, as it would with the tilt of a telephone.</summary>
    public bool useAccelerometer { get; set; }

    /// <summary>How far the room sways, in pixels of the drawing.</summary>
    public float marginsPsdSize { get; set; } = 30;

    /// <summary>How many pixels of a drawing the window can cut off. Negative margins leave free space.</summary>
    public sealed class MarginsInfo
    {
        public int totalWidth { get; set; } = 1;
        public int leftMargin { get; set; }
        public int rightMargin { get; set; }
        public int totalHeight { get; set; } = 1;
        public int bottomMargin { get; set; }
        public int topMargin { get; set; }

        public Vector2 visibleScenePercent =>
            Vector2.One
            - (new Vector2(leftMargin + rightMargin, bottomMargin + topMargin) / new Vector2(totalWidth, totalHeight));

        public Vector2 marginsOffset => new(rightMargin - leftMargin, bottomMargin - topMargin);
    }
}
