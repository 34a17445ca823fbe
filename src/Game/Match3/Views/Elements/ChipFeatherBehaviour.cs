using Corvella.Engine;

namespace VxMatch3;

/// <summary>A feather in the colour of the piece that it flies from.</summary>
public sealed class ChipFeatherBehaviour : Component
{
    public IReadOnlyList<ColorSetup> colors { get; init; } = [];

    public void Init(ItemColor itemColor)
    {
        for (int i = 0; i < colors.Count; i++)
        {
            if (colors[i].itemColor == itemColor)
            {
                colors[i].Apply();
            }
        }
    }

    /// <summary>The tint that a sprite gets for pieces of one colour.</summary>
    public sealed record ColorSetup(ItemColor itemColor, SpriteRenderer? spriteRenderer, Color color)
    {
        public void Apply() => spriteRenderer?.Color = color;
    }
}
