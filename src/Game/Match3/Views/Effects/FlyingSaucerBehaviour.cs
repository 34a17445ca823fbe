using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The saucer that hovers over the pieces which a disco ball has in view.</summary>
public sealed class FlyingSaucerBehaviour : Component
{
    /// <summary>Shows what the saucer is after.</summary>
    public SpriteRenderer? iconSprite { get; init; }

    public void Init(ChipType chipType, ItemColor itemColor)
    {
        if (Match3Settings.instance.GetChipDisplaySettings(chipType, itemColor) is { } display)
        {
            iconSprite?.Sprite = display.displaySprite;
        }
    }

    public void RemoveFromGame() => LentView.GiveBack(Object);
}
