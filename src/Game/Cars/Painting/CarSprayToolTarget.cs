using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The spray can, which the pointer holds by its nozzle.</summary>
public sealed class CarSprayToolTarget : PointerTarget
{
    private const float Size = 400;

    /// <summary>The can's middle from the pointer, which lies in the jet just before the nozzle.</summary>
    private static readonly Vector2 Grip = new(80, -130);

    private readonly UiBox box = UiBox.Middle(Size, Size);
    private readonly Image paint = PaintInCan();
    private readonly SceneObject notPressedStyle = Looks.Icon("ui/spray-can", UiBox.Fill());
    private readonly SceneObject pressedStyle = Looks.Icon("ui/spray-can-pressed", UiBox.Fill());
    private readonly SceneObject hand = Looks.Icon(
        "ui/hand",
        UiBox.Middle(200, 200, right: 70, up: -110),
        hasShadow: true
    );
    private readonly ParticleSystem sprayParticleSystem = new()
    {
        Emitter = new ParticleEmitter
        {
            Sprites = [Host.Current.Assets.Load<Sprite>("workshop/mist") ?? Sprite.StandIn],
            Rate = 60,
            Life = new Between(0.3f, 0.5f),
            StartSize = 0.4f,
            EndSize = new Between(1.7f, 2.6f),
            Speed = new Between(3, 7),
            Drag = 4,
            Direction = 184,
            Spread = 56,
            Turn = new Between(0, 360),
            Fade = 0.45f,
            Alpha = 0.85f,
        },
    };

    private Action<Vector2>? onDrag;

    public DragState dragState { get; private set; }

    protected override bool TakesDrags => true;

    protected override float DragThreshold => 0;

    public static CarSprayToolTarget Create()
    {
        CarSprayToolTarget can = new();
        can.box.Pivot = new Vector2(0.5f) - (Grip / Size);
        _ = Ui.Node(
            "Spray can",
            can.box,
            can,
            Ui.Node("Mist", UiBox.Middle(0, 0, right: -50, up: 130), can.sprayParticleSystem),
            Ui.Node("Paint", UiBox.Fill(), can.paint),
            can.notPressedStyle,
            can.pressedStyle,
            can.hand
        );
        return can;
    }

    /// <summary>What is seen of the paint, under the picture of a can.</summary>
    public static Image PaintInCan() => new("ui/spray-can-paint") { KeepsShape = true };

    /// <summary>Stands it in the middle, with a hand that invites to take it.</summary>
    /// <param name="onDrag">Told each pixel of the window that it points at.</param>
    /// <param name="color">Of the paint.</param>
    /// <param name="mist">The colour of what comes out.</param>
    public void Init(Action<Vector2> onDrag, Color color, Color mist)
    {
        this.onDrag = onDrag;
        paint.Color = color;
        box.AnchoredPosition = Vector2.Zero;
        sprayParticleSystem.SetStartColor(mist, mist);
        sprayParticleSystem.Clear();
        SetHeld(false);
        VxUtil.Show(hand);
    }

    public void OnPress(PointerEvent pointer)
    {
        SetPosition(pointer);
        SetHeld(true);
        VxUtil.Hide(hand);
    }

    public void OnRelease(PointerEvent pointer)
    {
        SetPosition(pointer);
        SetHeld(false);
    }

    protected override void OnPointerDown(PointerEvent pointer) => OnPress(pointer);

    protected override void OnDrag(PointerEvent pointer) => SetPosition(pointer);

    protected override void OnPointerUp(PointerEvent pointer) => OnRelease(pointer);

    /// <summary>A mouse or a shrinking window can leave it outside, where nobody could pick it up again.</summary>
    protected override void LateUpdate()
    {
        if (!dragState.isDragging)
        {
            Vector2 farthest = (Object.Parent!.Get<UiBox>()!.Size - new Vector2(Size)) / 2;
            box.AnchoredPosition = Vector2.Clamp(box.AnchoredPosition, -farthest - Grip, farthest - Grip);
        }
    }

    protected override void OnDisable() => SetHeld(false);

    private void SetHeld(bool isHeld)
    {
        dragState = dragState with { isDragging = isHeld };
        ParticleSystemHelper.SetEmmisionActiveRecursive(sprayParticleSystem, isHeld);
        pressedStyle.SetActive(isHeld);
        notPressedStyle.SetActive(!isHeld);
    }

    private void SetPosition(PointerEvent pointer)
    {
        Object.WorldPosition = pointer.WorldPosition;
        dragState = dragState with { lastScreenPosition = pointer.Position };
        onDrag?.Invoke(pointer.Position);
    }

    /// <summary>Whether it is held, and at which pixel of the window it pointed last.</summary>
    public readonly record struct DragState(bool isDragging, Vector2 lastScreenPosition);
}
