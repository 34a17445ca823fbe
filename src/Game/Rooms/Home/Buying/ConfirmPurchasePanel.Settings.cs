using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class ConfirmPurchasePanel
{
    /// <summary>How the room zooms in on an item, and how ring and token appear. Times are in seconds.</summary>
    public sealed class Settings
    {
        public Curve? curve { get; set; }
        public float zoomInDuration { get; set; } = 1;
        public float zoomInFactor { get; set; } = 1.5f;

        /// <summary>How much of the full zoom and of the way to the item is used, from 0 to 1.</summary>
        public float moveTowardsFactor { get; set; } = 0.1f;

        /// <summary>How far the room is raised for an item at its front, which the tray of looks would hide.</summary>
        public float zoomLift { get; set; }
        public float zoomOutDuration { get; set; } = 0.5f;
        public Curve? outCurve { get; set; }

        public float inAnimationDuration { get; set; }
        public Vector3 inAnimationZoomFrom { get; set; }
        public Vector3 inAnimationZoomTo { get; set; }
        public Curve? inAnimationzoomAnimationCurve { get; set; }

        /// <summary>The duration in which the ring begins to glow when the token is over it.</summary>
        public float selectorAnimationDuration { get; set; }
        public Vector3 selectorAnimationZoomFrom { get; set; }
        public Curve? selectorAnimationCurve { get; set; }
    }
}
