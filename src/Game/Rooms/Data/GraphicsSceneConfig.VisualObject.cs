using System.Numerics;
using System.Text.Json.Serialization;
using Corvella.Framework;

namespace Corvella.Rooms;

public sealed partial class GraphicsSceneConfig
{
    /// <summary>One item of a room, with the player's progress. An item without variations is only scenery.</summary>
    public sealed class VisualObject
    {
        private RoomsBackend.RoomAccessor? roomAccessor_;
        private RoomsBackend.VisualObjectAccessor? visualObjectModel_;

        /// <summary>The item's key in the save file.</summary>
        public string name { get; init; } = "";
        public List<Variation> variations { get; init; } = [];

        /// <summary>The old furniture, visible until the item is bought.</summary>
        public Variation? defaultVariation { get; init; }
        public SceneObjectsDB.SceneObjectInfo sceneObjectInfo { get; init; } = new();

        /// <summary>The areas that take taps. Of these three lists, only the first that isn't empty counts.</summary>
        public List<Triangle> hitboxTriangles { get; init; } = [];
        public List<DrawnShape> hitboxesList { get; init; } = [];
        public List<ShapeGraphShape> hitboxes { get; init; } = [];

        /// <summary>The outlines, with four corners each.</summary>
        public List<ShapeGraphShape> dashLines { get; init; } = [];

        /// <summary>The point to which the buy button points.</summary>
        public Vector3 iconHandlePosition { get; init; }

        public bool hasDefaultVariation => defaultVariation is not null;

        [JsonIgnore]
        public RoomsBackend.RoomAccessor roomAccessor
        {
            get
            {
                if (roomAccessor_!.needsToBeRenewed)
                {
                    roomAccessor_ = roomAccessor_.CreateRenewedAccessor();
                }

                return roomAccessor_;
            }
        }

        [JsonIgnore]
        public RoomsBackend.VisualObjectAccessor visualObjectModel
        {
            get
            {
                if (visualObjectModel_ is null || visualObjectModel_.needsToBeRenewed)
                {
                    visualObjectModel_ = roomAccessor.GetVisualObject(name);
                }

                return visualObjectModel_;
            }
        }

        [JsonIgnore]
        public bool isOwned
        {
            get => visualObjectModel.visualObject.isOwned;
            set
            {
                visualObjectModel.visualObject.isOwned = value;
                visualObjectModel.Save();
            }
        }

        [JsonIgnore]
        public int ownedVariationIndex
        {
            get => visualObjectModel.visualObject.selectedVariationIndex;
            set
            {
                visualObjectModel.visualObject.selectedVariationIndex = value;
                visualObjectModel.Save();
            }
        }

        /// <summary>The chosen variation; null if this version of the game doesn't have it.</summary>
        public Variation? ownedVariation => variations.ElementAtOrDefault(ownedVariationIndex);

        /// <summary>
        /// Whether all items that this one needs are owned. <see cref="IsUnlocked"/> also checks the group.
        /// </summary>
        public bool isUnlocked => sceneObjectInfo.backwardDependencies.TrueForAll(roomAccessor.IsOwned);

        public string displayName =>
            string.IsNullOrEmpty(sceneObjectInfo.displayName)
                ? VxUtil.FirstCharToUpper(name)
                : sceneObjectInfo.displayName;

        public string animationSettingsName =>
            string.IsNullOrEmpty(sceneObjectInfo.animationSettingsName) ? name : sceneObjectInfo.animationSettingsName;

        public int maxDepth => DepthsOf(variations).Max();

        public int startingDepth =>
            DepthsOf(defaultVariation is null ? variations : [defaultVariation, .. variations]).Min();

        public int depthForMarkerLines => sceneObjectInfo.isMarkersAbove ? maxDepth + 1 : startingDepth - 1;

        public void Init(RoomsBackend.RoomAccessor accessor)
        {
            roomAccessor_ = accessor;
            visualObjectModel_ = null;
        }

        /// <summary>Returns a copy without the player's progress.</summary>
        public VisualObject Copy()
        {
            VisualObject copy = (VisualObject)MemberwiseClone();
            copy.roomAccessor_ = null;
            copy.visualObjectModel_ = null;
            return copy;
        }

        public bool IsUnlocked(DecoratingScene scene)
        {
            int groupIndex = sceneObjectInfo.groupIndex;
            bool isGroupOpen = groupIndex <= 0 || scene.IsAllElementsPickedUpInGroup(groupIndex - 1);
            return isGroupOpen && isUnlocked;
        }

        public bool IsHit(Vector2 psdPostion) => hitboxes.Exists(shape => shape.IsInside(psdPostion));

        public HitResult GetHitResult(Vector2 psdPosition)
        {
            List<Triangle>? ownTriangles = ownedVariation?.hitboxTriangles;
            List<Triangle> triangles = ownTriangles is { Count: > 0 } ? ownTriangles : hitboxTriangles;
            if (triangles.Count > 0)
            {
                IEnumerable<Triangle> hitTriangles = triangles.Where(triangle => triangle.IsInside(psdPosition));
                return Foremost(hitTriangles.Select(DepthOf));
            }

            if (hitboxesList.Count > 0)
            {
                IEnumerable<DrawnShape> hitShapes = hitboxesList.Where(box => box.shape.IsInside(psdPosition));
                return Foremost(hitShapes.Select(static box => box.depth));
            }

            return new HitResult(IsHit(psdPosition), maxDepth);

            // A near point has a small z, but a large depth.
            int DepthOf(Triangle triangle) => -(int)MathF.Round(1000 * triangle.GetZ(psdPosition));
        }

        /// <summary>Returns the hit with the largest depth, if any.</summary>
        private static HitResult Foremost(IEnumerable<int> depths)
        {
            // Max returns null if there are no depths.
            int? largest = depths.Cast<int?>().Max();
            return largest is { } depth ? new HitResult(isHit: true, depth) : default;
        }

        private static IEnumerable<int> DepthsOf(List<Variation> variations) =>
            variations
                .SelectMany(static variation => variation.sprites)
                .Select(static layer => layer.depth)
                .DefaultIfEmpty();

        /// <summary>Whether a point is on the item, and the depth there.</summary>
        public readonly record struct HitResult(bool isHit, int hitDepth);
    }
}
