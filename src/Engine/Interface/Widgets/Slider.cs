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

    /// <summary>What the way leaves free at both ends of the rectangle, so that all of a large handle can be taken there.</summary>
    public float EndRoom { get; init; }

    /// <summary>The player put a finger on it; comes before the first change.</summary>
    public Action? Grabbed { get; set; }

    /// <summary>The player moved it.</summary>
    public Action<float>? Changed { get; set; }

    public Action? LetGo { get; set; }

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

    protected internal override void OnPointerDown(PointerEvent pointer)
    {
        Grabbed?.Invoke();
        Follow(pointer);
    }

    protected internal override void OnPointerUp(PointerEvent pointer) => LetGo?.Invoke();

    protected internal override void OnDrag(PointerEvent pointer) => Follow(pointer);

    private void Follow(PointerEvent pointer)
    {
        if (Object.Get<UiBox>() is not { Size.X: > 0 } box)
        {
            return;
        }

        float part = (box.ToUnits(pointer.WorldPosition).X - box.Frame.Left - EndRoom) / (box.Size.X - (2 * EndRoom));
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
            handle.AnchoredPosition = handle.AnchoredPosition with { X = EndRoom * (1 - (2 * part)) };
        }
    }
}
