using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

public sealed partial class ConfirmPurchasePanel
{
    /// <summary>How the room closes in on an item, and how ring and token come in; times are in seconds.</summary>
    public sealed class Settings
    {
        public Curve? curve { get; set; }
        public float zoomInDuration { get; set; } = 1;
        public float zoomInFactor { get; set; } = 1.5f;

        /// <summary>How much of the zoom, and of the move towards the item, takes place: from 0 to 1.</summary>
        public float moveTowardsFactor { get; set; } = 0.1f;

        /// <summary>How far an item at the room's front is raised, in canvas units, to stand clear of the looks' tray.</summary>
        public float zoomLift { get; set; }
        public float zoomOutDuration { get; set; } = 0.5f;
        public Curve? outCurve { get; set; }

        public float inAnimationDuration { get; set; }
        public Vector3 inAnimationZoomFrom { get; set; }
        public Vector3 inAnimationZoomTo { get; set; }
        public Curve? inAnimationzoomAnimationCurve { get; set; }

        /// <summary>The glow that comes when the token is over the ring.</summary>
        public float selectorAnimationDuration { get; set; }
        public Vector3 selectorAnimationZoomFrom { get; set; }
        public Curve? selectorAnimationCurve { get; set; }
    }
}
