using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The saucer that hovers over a disco ball while it picks its pieces, and tells which ones it is after.</summary>
public sealed class FlyingSaucerBehaviour : Component
{
    /// <summary>Shows the piece itself.</summary>
    public SpriteRenderer? iconSprite { get; init; }

    public List<VisualStyle> visualStyles { get; init; } = [];

    public void Init(ChipType chipType, ItemColor itemColor)
    {
        // All go off first, so that two styles may share an item.
        visualStyles.ForEach(static style => VxUtil.SetActive(style.visualItems, false));
        foreach (VisualStyle style in visualStyles)
        {
            if (style.IsApplicable(chipType, itemColor))
            {
                VxUtil.SetActive(style.visualItems, true);
            }
        }

        if (Match3Settings.instance.GetChipDisplaySettings(chipType, itemColor) is { } display)
        {
            iconSprite?.Sprite = display.displaySprite;
        }
    }

    public void ShowOver(Slot slot, ChipType chipType, ItemColor itemColor)
    {
        Init(chipType, itemColor);
        Object.LocalPosition = slot.localPositionOfCenter;
        Object.SetActive(true);
    }

    public void FadeOut() => Afterglow.End(Object);

    public void RemoveFromGame() => LentView.GiveBack(Object);

    /// <summary>What the saucer wears for one kind of piece; only plain pieces are told apart by colour.</summary>
    public sealed record VisualStyle(ChipType chipType, ItemColor itemColor, List<SceneObject> visualItems)
    {
        public bool IsApplicable(ChipType type, ItemColor color) =>
            chipType == type && (type != ChipType.Chip || itemColor == color);
    }
}
