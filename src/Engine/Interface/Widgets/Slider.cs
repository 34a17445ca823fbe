using System.Numerics;

namespace Corvella.Engine;

/// <summary>Chooses a value between two others by dragging along its rectangle.</summary>
public sealed class Slider : PointerTarget
{
    private float value;

    public float Min { get; init; }

    public float Max { get; init; } = 1;

    /// <summary>Shows how far the value is; its <see cref="Image.Fill"/> is set.</summary>
    public Image? Bar { get; init; }

    /// <summary>Moves with the value from the rectangle's left side to its right.</summary>
    public UiBox? Handle { get; init; }

    /// <summary>The player moved it.</summary>
    public Action<float>? Changed { get; set; }

    public float Value
    {
        get => value;
        set
        {
            this.value = Math.Clamp(value, Min, Max);
            Show();
        }
    }

    protected internal override bool TakesDrags => true;

    protected internal override float DragThreshold => 0;

    protected internal override void Wake() => Show();

    protected internal override void OnPointerDown(PointerEvent pointer) => Follow(pointer);

    protected internal override void OnDrag(PointerEvent pointer) => Follow(pointer);

    private void Follow(PointerEvent pointer)
    {
        if (Object.Get<UiBox>() is not { Size.X: > 0 } box)
        {
            return;
        }

        float part = (box.ToUnits(pointer.WorldPosition).X - box.Frame.Left) / box.Size.X;
        float before = value;
        Value = Min + (part * (Max - Min));
        if (value != before)
        {
            Changed?.Invoke(value);
        }
    }

    private void Show()
    {
        float part = Max > Min ? (value - Min) / (Max - Min) : 0;
        Bar?.Fill = part;
        if (Handle is { } handle)
        {
            handle.AnchorMin = handle.AnchorMax = new Vector2(part, 0.5f);
        }
    }
}
