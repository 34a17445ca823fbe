using Corvella.Engine;

namespace VxMatch3;

/// <summary>The saucer that hovers over the pieces which a disco ball has in view.</summary>
public sealed class FlyingSaucerBehaviour : Component
{
    /// <summary>Shows what the saucer is after.</summary>
    public SpriteRenderer? iconSprite { get; init; }
    public IReadOnlyList<VisualStyle> visualStyles { get; init; } = [];

    public void Init(ChipType chipType, ItemColor itemColor)
    {
        for (int i = 0; i < visualStyles.Count; i++)
        {
            visualStyles[i].SetActive(visualStyles[i].IsApplicable(chipType, itemColor));
        }

        if (Match3Settings.instance.GetChipDisplaySettings(chipType, itemColor) is { } display)
        {
            iconSprite?.Sprite = display.displaySprite;
        }
    }

    public void RemoveFromGame() => Object.Destroy();

    /// <summary>The look for one kind of piece; the colour counts for plain pieces only.</summary>
    public sealed record VisualStyle(ChipType chipType, ItemColor itemColor, IReadOnlyList<SceneObject> visualItems)
    {
        public bool IsApplicable(ChipType type, ItemColor color) =>
            type == chipType && (type != ChipType.Chip || color == itemColor);

        public void SetActive(bool active)
        {
            for (int i = 0; i < visualItems.Count; i++)
            {
                visualItems[i].SetActive(active);
            }
        }
    }
}
