using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Shows the pieces that cross the board's edges. They come in from behind it, and go into pipes and come out of them:
/// meanwhile their views hang in a doorway, which cuts off what sticks out on its other side. Only leaps go over it.
/// </summary>
public sealed class BoardEntrances : Component
{
    private readonly List<Doorway> doorways = [];
    private readonly List<Passage> passages = [];
    private readonly List<(SlotComponent Piece, TransformBehaviour View, Vector3 End)> leaps = [];

    /// <summary>Where the views of pieces hang otherwise.</summary>
    public required SceneObject pieces { get; init; }

    /// <summary>Shows a piece only past the middle of its way, until it has come all of it.</summary>
    public void ComeOut(SlotComponent piece, Vector3 from, Vector3 to) => Pass(piece, from, to, isLeaving: false);

    /// <summary>Shows a piece only up to the middle of its way, until it comes out elsewhere.</summary>
    public void GoIn(SlotComponent piece, Vector3 from, Vector3 to) => Pass(piece, to, from, isLeaving: true);

    /// <summary>Shows a piece above everything on its way over a gap in the board.</summary>
    public void LeapTo(SlotComponent piece, Vector3 end)
    {
        if (piece.GetComponentBehaviour<TransformBehaviour>() is not { } view)
        {
            return;
        }

        // One that leaps on at once is still lifted, and must not take that for its usual place.
        for (int i = 0; i < leaps.Count; i++)
        {
            if (leaps[i].View == view)
            {
                leaps[i] = (piece, view, end);
                return;
            }
        }

        view.SaveSortingLayerSettings();
        view.SetSortingLayer(BoardOrder.LiftedLayer, 0);
        leaps.Add((piece, view, end));
    }

    protected override void LateUpdate()
    {
        EndLeaps();
        for (int i = passages.Count - 1; i >= 0; i--)
        {
            Passage passage = passages[i];
            bool isThrough = !passage.IsLeaving && passage.Doorway.IsPassedBy(passage.View.LocalPosition);
            if (isThrough || passage.Piece.slot is null)
            {
                passage.View.SetParent(pieces);
                passages.RemoveAt(i);
            }
        }
    }

    private void EndLeaps()
    {
        for (int i = leaps.Count - 1; i >= 0; i--)
        {
            (SlotComponent piece, TransformBehaviour view, Vector3 end) = leaps[i];
            bool hasLanded = Vector3.DistanceSquared(view.localPosition, end) < 0.02f;
            if (hasLanded)
            {
                view.ResetSortingLayerSettings();
            }

            if (hasLanded || piece.slot is null)
            {
                leaps.RemoveAt(i);
            }
        }
    }

    /// <summary>Ice and baskets travel with their piece, and are cut off with it.</summary>
    private void Pass(SlotComponent piece, Vector3 hidden, Vector3 seen, bool isLeaving)
    {
        PassAlone(piece, hidden, seen, isLeaving);
        for (int i = 0; piece.isMovedByGravity && i < piece.slot?.components.Count; i++)
        {
            if (piece.slot.components[i] is { isMovedByGravity: true } cover && cover != piece)
            {
                PassAlone(cover, hidden, seen, isLeaving);
            }
        }
    }

    private void PassAlone(SlotComponent piece, Vector3 hidden, Vector3 seen, bool isLeaving)
    {
        Vector3 way = seen - hidden;
        if (piece.GetComponentBehaviour<TransformBehaviour>() is not { } view || (way.X == 0) == (way.Y == 0))
        {
            return;
        }

        for (int i = passages.Count - 1; i >= 0; i--)
        {
            if (passages[i].View == view.Object)
            {
                passages.RemoveAt(i);
            }
        }

        Vector3 direction = Vector3.Normalize(way);
        Doorway doorway = FindDoorway(direction, Vector3.Dot((hidden + seen) / 2, direction));
        view.Object.SetParent(doorway.Opening);
        passages.Add(new Passage(piece, view.Object, doorway, isLeaving));
    }

    private Doorway FindDoorway(Vector3 direction, float edge)
    {
        for (int i = 0; i < doorways.Count; i++)
        {
            if (doorways[i].Direction == direction && MathF.Abs(doorways[i].Edge - edge) < 0.01f)
            {
                return doorways[i];
            }
        }

        Doorway made = new(direction, edge);
        made.Opening.SetParent(pieces.Parent);
        doorways.Add(made);
        return made;
    }

    /// <summary>A piece on its way into or out of the board.</summary>
    private readonly record struct Passage(SlotComponent Piece, SceneObject View, Doorway Doorway, bool IsLeaving);

    /// <summary>An edge, beyond which pieces are seen.</summary>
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

        /// <summary>Half a cell behind the edge nothing sticks out any more.</summary>
        public bool IsPassedBy(Vector3 place) => Vector3.Dot(place, direction) >= edge + 0.49f;

        private static Rect Beyond(Vector3 direction, float edge)
        {
            Vector3 middle = direction * (edge + FarAway);
            return Rect.Around(new Vector2(middle.X, middle.Y), new Vector2(2 * FarAway));
        }
    }
}
