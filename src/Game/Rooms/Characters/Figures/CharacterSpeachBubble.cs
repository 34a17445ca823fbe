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

    /// <summary>Which way it reaches from its tip, -1 or 1; 0 until a new line has been laid out.</summary>
    private int side;
    private float laidOutFor;

    public Label label { get; } = new("", TextStyles.Body(36));

    public string characterName { get; set; } = "";

    public CharacterAvatar? avatar { get; set; }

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
        side = 0;
        pop.StartNow(Tween.Over(PopDuration, t => Object.LocalScale = new Vector3(Curve.EaseOutBack.Evaluate(t))));
    }

    /// <summary>Puts the tip at a point of the world, inside a rectangle that the bubble doesn't leave sideways.</summary>
    public void PlaceAt(Vector3 point, UiBox window)
    {
        float scale = ScreenShape.Current.HasRoomBesideScene ? WideScale : 1;
        Vector2 tip = (window.ToUnits(point) - window.Frame.Center) / scale;
        float edge = ((window.Size.X / 2) - WindowMargin) / scale;
        if (side == 0 || laidOutFor != edge)
        {
            LayOut(tip.X, edge);
        }

        float farthest = Math.Max(0, edge - (body.SizeDelta.X / 2));
        float middle = Math.Clamp(tip.X + (side * ((body.SizeDelta.X / 2) - TipFromEdge)), -farthest, farthest);
        Object.Get<UiBox>()!.AnchoredPosition = tip * scale;
        body.AnchoredPosition = new Vector2((middle - tip.X) * scale, 0);
        body.Object.Scaled(scale);
        skin.Object.LocalScale = new Vector3(side, 1, 1);
    }

    protected override void Update() => pop.Step();

    /// <summary>Outwards, where it covers the least, if the text has room there; once for a line, so that it never flips.</summary>
    private void LayOut(float tip, float edge)
    {
        float roomOutside = edge - MathF.Abs(tip) + TipFromEdge - Padding.X;
        bool goesOutwards = roomOutside >= NarrowestText;
        side = goesOutwards == (tip < 0) ? -1 : 1;
        laidOutFor = edge;
        textBox.SizeDelta = textBox.SizeDelta with
        {
            X = goesOutwards ? Math.Min(roomOutside, WidestText) : WidestText,
        };
        body.SizeDelta = Vector2.Max(label.TextSize + Padding + new Vector2(0, TailHeight), Smallest);
    }
}
