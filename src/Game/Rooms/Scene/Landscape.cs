using System.Numerics;
using Corvella.Engine;

namespace Corvella.Rooms;

/// <summary>The meadow that goes on at both sides of every room, with a hedge over each seam.</summary>
public sealed class Landscape
{
    /// <summary>How far the meadow's drawing reaches to the left of the room's, in pixels of both.</summary>
    private const float MeadowMargin = 1700;

    /// <summary>Beyond that it goes on in its edge colours, for so many times its size.</summary>
    private const float Reach = 3;

    private static readonly Vector2 HedgeSize = new(500, 310);
    private static readonly Vector2 PlaceOfHedge = new(-20, -1900);

    private readonly Sprite meadow = Host.Current.Assets.Load<Sprite>("ui/meadow") ?? Sprite.StandIn;
    private readonly Sprite hedge = Host.Current.Assets.Load<Sprite>("ui/hedge") ?? Sprite.StandIn;
    private readonly SceneObject hedges = new("hedges");

    public Sprite[] Pictures => [meadow, hedge];

    /// <param name="width">Of the room, in pixels of its drawing.</param>
    /// <param name="drawing">The object whose space is the drawing's.</param>
    public static Landscape Create(float width, SceneObject drawing)
    {
        Landscape landscape = new();
        landscape.AddMeadow(width, drawing);
        landscape.hedges.SetParent(drawing);
        Add(landscape.hedges, landscape.hedge, PlaceOfHedge, HedgeSize, order: 1);
        Add(landscape.hedges, landscape.hedge, PlaceOfHedge with { X = width - PlaceOfHedge.X }, HedgeSize, order: 1);
        return landscape;
    }

    /// <summary>The meadow by itself, behind a whole screen.</summary>
    public static SceneObject Backdrop() => Ui.Node("Meadow", UiBox.Fill(), new Image("ui/meadow") { Covers = true });

    /// <summary>In a window no wider than the room there is no seam to hide.</summary>
    public void ShowHedges(bool areSeen) => hedges.SetActive(areSeen);

    private static void Add(SceneObject parent, Sprite picture, Vector2 middle, Vector2 size, int order) =>
        _ = new SceneObject(picture.Name, parent)
        {
            LocalPosition = new Vector3(middle, 0),
            Components =
            [
                new SpriteRenderer
                {
                    Sprite = picture,
                    Size = size,
                    SortingOrder = order,
                },
            ],
        };

    /// <summary>Only what lies beside the room is drawn: every pixel costs where there is no graphics card.</summary>
    private void AddMeadow(float width, SceneObject drawing)
    {
        const float Overlap = 2;
        float share = (MeadowMargin + Overlap) / meadow.Size.X;
        Sprite left = meadow.Part(new Rect(-Reach, -Reach, Reach + share, 1 + (2 * Reach)));
        Sprite right = meadow.Part(new Rect(1 - share, -Reach, Reach + share, 1 + (2 * Reach)));
        Vector2 middle = new(Overlap - (left.Size.X / 2), -meadow.Size.Y / 2);
        Add(drawing, left, middle, left.Size, order: -1);
        Add(drawing, right, middle with { X = width - middle.X }, right.Size, order: -1);
    }
}
