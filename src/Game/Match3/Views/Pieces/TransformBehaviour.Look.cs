using Corvella.Engine;

namespace VxMatch3;

public sealed partial class TransformBehaviour
{
    private readonly List<SortingLayerSettings> sortingSettings = [];

    public IReadOnlyList<SpriteRenderer> spriteRenderers { get; init; } = [];

    public IReadOnlyList<SquareClothRenderer> clothRenderers { get; init; } = [];

    public IReadOnlyList<TextRenderer> textRenderers { get; init; } = [];

    public void SetAlpha(float alpha)
    {
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            spriteRenderers[i].Color = spriteRenderers[i].Color.WithAlpha(alpha);
        }

        for (int i = 0; i < clothRenderers.Count; i++)
        {
            clothRenderers[i].SetAlpha(alpha);
        }

        for (int i = 0; i < textRenderers.Count; i++)
        {
            textRenderers[i].Color = textRenderers[i].Color.WithAlpha(alpha);
        }
    }

    public void SetColor(Color color)
    {
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            spriteRenderers[i].Color = color;
        }

        for (int i = 0; i < clothRenderers.Count; i++)
        {
            clothRenderers[i].SetColor(color);
        }

        for (int i = 0; i < textRenderers.Count; i++)
        {
            textRenderers[i].Color = color;
        }
    }

    public void SetBrightness(float brightness)
    {
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            spriteRenderers[i].Adjustment = spriteRenderers[i].Adjustment with { Brightness = brightness };
        }

        for (int i = 0; i < clothRenderers.Count; i++)
        {
            clothRenderers[i].SetBrightness(brightness);
        }
    }

    public void SetText(string text)
    {
        for (int i = 0; i < textRenderers.Count; i++)
        {
            textRenderers[i].Text = text;
        }
    }

    public void SetSortingLayer(SpriteSortingSettings? settings)
    {
        if (settings is not null)
        {
            SetSortingLayer(settings.sortingLayerId, settings.sortingOrder);
        }
    }

    /// <summary>Draws this view in a sorting layer, with its children in front, the last one on top.</summary>
    public void SetSortingLayer(int sortingLayerId, int sortingOrder)
    {
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            spriteRenderers[i].SortingLayer = sortingLayerId;
            spriteRenderers[i].SortingOrder = sortingOrder;
        }

        for (int i = 0; i < clothRenderers.Count; i++)
        {
            clothRenderers[i].SetSortingLayers(sortingLayerId, sortingOrder);
        }

        for (int i = 0; i < children.Count; i++)
        {
            children[i].SetSortingLayer(sortingLayerId, sortingOrder + i + 1);
        }
    }

    /// <summary>Saves the layers that <see cref="ResetSortingLayerSettings"/> sets again.</summary>
    public List<SortingLayerSettings> SaveSortingLayerSettings()
    {
        sortingSettings.Clear();
        sortingSettings.EnsureCapacity(spriteRenderers.Count + clothRenderers.Count);
        for (int i = 0; i < spriteRenderers.Count; i++)
        {
            SpriteRenderer sprite = spriteRenderers[i];
            sortingSettings.Add(
                new SortingLayerSettings(sprite, squareClothRenderer: null, sprite.SortingLayer, sprite.SortingOrder)
            );
        }

        for (int i = 0; i < clothRenderers.Count; i++)
        {
            SquareClothRenderer cloth = clothRenderers[i];
            sortingSettings.Add(
                new SortingLayerSettings(spriteRenderer: null, cloth, cloth.sortingLayerID, cloth.sortingLayerOrder)
            );
        }

        return sortingSettings;
    }

    public void ResetSortingLayerSettings()
    {
        for (int i = 0; i < sortingSettings.Count; i++)
        {
            SortingLayerSettings saved = sortingSettings[i];
            saved.squareClothRenderer?.SetSortingLayers(saved.sortingLayerId, saved.sortingOrder);
            if (saved.spriteRenderer is { } sprite)
            {
                sprite.SortingLayer = saved.sortingLayerId;
                sprite.SortingOrder = saved.sortingOrder;
            }
        }
    }

    /// <summary>The saved layer and order of one part of the view.</summary>
    public readonly record struct SortingLayerSettings(
        SpriteRenderer? spriteRenderer,
        SquareClothRenderer? squareClothRenderer,
        int sortingLayerId,
        int sortingOrder
    );
}
