using Corvella.Engine;

namespace VxMatch3;

/// <summary>The icon by which goals, boosters and gifts show a piece.</summary>
public sealed class ChipDisplaySettings
{
    public ChipType chipType { get; set; }
    public ItemColor itemColor { get; set; }
    public Sprite? displaySprite { get; set; }
}
