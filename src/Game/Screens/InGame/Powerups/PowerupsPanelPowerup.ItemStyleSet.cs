using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class PowerupsPanelPowerup
{
    /// <summary>The colours of an item's button in one of its states.</summary>
    public sealed class ItemStyleSet(params ItemStyle[] styleChanges)
    {
        public void Apply() => Array.ForEach(styleChanges, static change => change.Apply());
    }

    /// <summary>The colour that a picture takes in one look of the button.</summary>
    public readonly record struct ItemStyle(Image image, Color color)
    {
        public void Apply() => VxUtil.SetColor(image, color);
    }
}
