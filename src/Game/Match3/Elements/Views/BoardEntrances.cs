using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// New pieces come out from behind the edge over which they fall onto the board. Until a piece has passed that edge its
/// view hangs in a doorway, which cuts off what sticks out.
/// </summary>
public sealed class BoardEntrances : Component
{
    private readonly List<Doorway> doorways = [];
    private readonly List<(SlotComponent Piece, SceneObject View, Doorway Doorway)> entering = [];

    /// <summary>Where the views of pieces hang otherwise.</summary>
    public required SceneObject pieces { get; init; }

    public void Enter(SlotComponent piece, Slot slot)
    {
        if (piece.GetComponentBehaviour<TransformBehaviour>() is { } view && slot.gravity.forceDirections.Count == 1)
        {
            Doorway doorway = DoorwayTo(slot, slot.gravity.forceDirections[0].ToVector3());
            view.Object.SetParent(doorway.Opening);
            entering.Add((piece, view.Object, doorway));
        }
    }

    protected override void LateUpdate()
    {
        for (int i = entering.Count - 1; i >= 0; i--)
        {
            (SlotComponent piece, SceneObject view, Doorway doorway) = entering[i];
            if (piece.slot is null || doorway.IsPassedBy(view.LocalPosition))
            {
                view.SetParent(pieces);
                entering.RemoveAt(i);
            }
        }
    }

    private Doorway DoorwayTo(Slot slot, Vector3 direction)
    {
        float edge = Vector3.Dot(slot.localPositionOfCenter, direction) - (slot.game.slotPhysicalSize.X / 2);
        for (int i = 0; i < doorways.Count; i++)
        {
            if (doorways[i].Direction == direction && doorways[i].Edge == edge)
            {
                return doorways[i];
            }
        }

        Doorway made = new(direction, edge);
        made.Opening.SetParent(pieces.Parent);
        doorways.Add(made);
        return made;
    }

    /// <summary>An edge that pieces cross in one direction; a cell's size before it they have passed.</summary>
    private sealed class Doorway(Vector3 direction, float edge)
    {
        /// <summary>Past every board, but not so far that a shaken board would lift the edge.</summary>
        private const float FarAway = 10;

        /// <summary>The board's frame hides the cut.</summary>
        private const float MiddleOfFrame = 0.06f;

        public Vector3 Direction => direction;

        public float Edge => edge;

        public SceneObject Opening { get; } =
            new("Doorway") { Components = [new RectangleMask { Frame = Beyond(direction, edge - MiddleOfFrame) }] };

        public bool IsPassedBy(Vector3 place) => Vector3.Dot(place, direction) >= edge + 0.49f;

        /// <summary>All that lies farther in a direction than an edge.</summary>
        private static Rect Beyond(Vector3 direction, float edge)
        {
            Vector3 middle = direction * (edge + FarAway);
            return Rect.Around(new Vector2(middle.X, middle.Y), new Vector2(2 * FarAway));
        }
    }
}
