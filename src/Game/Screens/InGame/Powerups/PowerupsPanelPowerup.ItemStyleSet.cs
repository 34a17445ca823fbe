using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class PowerupsPanelPowerup
{
    /// <summary>The colours of a button in one of its states.</summary>
    public sealed class ItemStyleSet(params ItemStyle[] styleChanges)
    {
        public void Apply() => Array.ForEach(styleChanges, static change => change.Apply());
    }

    /// <summary>The colour of a picture in that state.</summary>
    public readonly record struct ItemStyle(Image image, Color color)
    {
        public void Apply() => VxUtil.SetColor(image, color);
    }
}
