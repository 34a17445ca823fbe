using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Rooms;

/// <summary>What a character says. Its object stands at the tip; the bubble is as large as its text and keeps to the window.</summary>
public sealed class CharacterSpeachBubble : Component
{
    private const float WidestText = 390;
    private const float NarrowestText = 270;
    private const float SkinScale = 0.8f;
    private const float TipFromEdge = 34 * SkinScale;
    private const float TailHeight = 42 * SkinScale;
    private const float WindowMargin = 12;

    /// <summary>How far over its speaker it may float to keep clear of something, and what that is worth for each unit.</summary>
    private const float MostRise = 160;
    private const float CostOfRise = 12;
    private const float PopDuration = 0.22f;

    /// <summary>A wide window shows the room larger, and its bubbles too.</summary>
    private const float WideScale = 1.27f;

    private static readonly Vector2 Padding = new(60, 48);
    private static readonly Vector2 Smallest = new Vector2(164, 158) * SkinScale;

    private readonly FrameRoutine pop = new();
    private readonly UiBox body = new() { Pivot = new Vector2(0.5f, 0) };
    private readonly UiBox skin = UiBox.Fill();
    private readonly UiBox textBox = UiBox.Middle(WidestText, 400, up: TailHeight / 2);
    private readonly CanvasGroup mainCanvasGroup = new() { TakesPointer = false };

    /// <summary>Which way it reaches from its tip, -1 or 1; 0 until it has been laid out.</summary>
    private int side;
    private float laidOutFor;
    private float rise;

    public Label label { get; } = new("", TextStyles.Body(36) with { BalancesLines = true });

    public string characterName { get; set; } = "";

    public CharacterAvatar? avatar { get; set; }

    /// <summary>Of a part of the window, in canvas units from its middle; the bubble goes where it hides the least.</summary>
    public Func<Rect, float>? costOfHiding { get; set; }

    public static SceneObject Create()
    {
        CharacterSpeachBubble bubble = new();
        SceneObject made = Ui.Node(
            "Speech bubble",
            UiBox.Middle(0, 0),
            bubble,
            bubble.mainCanvasGroup,
            Ui.Node(
                "Body",
                bubble.body,
                Ui.Node("Skin", bubble.skin, new Image("ui/speech-bubble") { BorderScale = SkinScale }),
                Ui.Node("Text", bubble.textBox, bubble.label)
            )
        );
        made.SetActive(false);
        return made;
    }

    public void SetActive(bool active) => Object.SetActive(active);

    public void SetAlpha(float alpha) => mainCanvasGroup.Alpha = alpha;

    public void SetText(string text)
    {
        label.Text = text;
        LayOutAnew();
        pop.StartNow(Tween.Over(PopDuration, t => Object.LocalScale = new Vector3(Curve.EaseOutBack.Evaluate(t))));
    }

    /// <summary>The player may want to see more now than when the line began.</summary>
    public void LayOutAnew() => side = 0;

    /// <summary>
    /// Puts the tip at a point of the world, inside a rectangle that the bubble doesn't leave sideways. It is laid out for
    /// where the tip will be when the room doesn't zoom any more.
    /// </summary>
    public void PlaceAt(Vector3 point, Vector3 pointAtRest, UiBox window)
    {
        float scale = ScreenShape.Current.HasSpaceBesideScene ? WideScale : 1;
        float edge = ((window.Size.X / 2) - WindowMargin) / scale;
        if (side == 0 || laidOutFor != edge)
        {
            LayOut(TipAt(pointAtRest), edge, scale);
        }

        Vector2 tip = TipAt(point);
        Object.Get<UiBox>()!.AnchoredPosition = tip * scale;
        body.AnchoredPosition = new Vector2(MiddleFor(tip.X, edge) - tip.X, rise) * scale;
        body.Object.Scaled(scale);
        skin.Object.LocalScale = new Vector3(side, 1, 1);

        Vector2 TipAt(Vector3 place) => (window.ToUnits(place) - window.Frame.Center) / scale;
    }

    protected override void Update() => pop.Step();

    /// <summary>
    /// Not while it is seen, so that it never flips: outwards, wide and low, unless that hides what the player wants to see.
    /// </summary>
    private void LayOut(Vector2 tip, float edge, float scale)
    {
        laidOutFor = edge;
        int outwards = tip.X < 0 ? -1 : 1;
        (float Cost, int Side, float Width, float Rise) best = (float.MaxValue, 0, 0, 0);
        foreach (int candidate in (ReadOnlySpan<int>)[outwards, -outwards])
        {
            float room = edge - (candidate * tip.X) + TipFromEdge - Padding.X;
            foreach (float width in (ReadOnlySpan<float>)[Math.Min(room, WidestText), NarrowestText])
            {
                Reach(candidate, width);
                for (rise = 0; rise <= MostRise && room >= NarrowestText; rise += MostRise / 4)
                {
                    Vector2 middle = new(MiddleFor(tip.X, edge), tip.Y + rise + (body.SizeDelta.Y / 2));
                    float hidden = costOfHiding?.Invoke(Rect.Around(middle * scale, body.SizeDelta * scale)) ?? 0;
                    float cost = hidden + (rise * CostOfRise);
                    best = cost < best.Cost ? (cost, candidate, width, rise) : best;
                }
            }
        }

        Reach(best.Side, best.Width);
        rise = best.Rise;
    }

    private void Reach(int towards, float textWidth)
    {
        side = towards;
        textBox.SizeDelta = textBox.SizeDelta with { X = textWidth };
        body.SizeDelta = Vector2.Max(label.TextSize + Padding + new Vector2(0, TailHeight), Smallest);
    }

    private float MiddleFor(float tip, float edge)
    {
        float farthest = Math.Max(0, edge - (body.SizeDelta.X / 2));
        return Math.Clamp(tip + (side * ((body.SizeDelta.X / 2) - TipFromEdge)), -farthest, farthest);
    }
}
