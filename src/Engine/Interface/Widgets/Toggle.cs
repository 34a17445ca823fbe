namespace Corvella.Engine;

/// <summary>A button that is on or off, and shows one of two looks.</summary>
public sealed class Toggle : Button
{
    private bool isOn;

    /// <summary>Seen while it is on.</summary>
    public SceneObject? OnLook { get; init; }

    /// <summary>Seen while it is off.</summary>
    public SceneObject? OffLook { get; init; }

    /// <summary>The player switched it.</summary>
    public Action<bool>? Changed { get; set; }

    public bool IsOn
    {
        get => isOn;
        set
        {
            isOn = value;
            OnLook?.SetActive(isOn);
            OffLook?.SetActive(!isOn);
        }
    }

    protected internal override void Wake() => IsOn = isOn;

    protected internal override void OnClick(PointerEvent pointer)
    {
        IsOn = !IsOn;
        base.OnClick(pointer);
        Changed?.Invoke(isOn);
    }
}
