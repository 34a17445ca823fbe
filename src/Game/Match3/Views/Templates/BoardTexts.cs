using Corvella.Engine;

namespace VxMatch3;

/// <summary>Creates the numbers that are written on the board.</summary>
internal static class BoardTexts
{
    private static readonly Color Outline = Color.FromHex("#2A1A4A");

    public static TextRenderer Number(float size, int order = BoardOrder.Texts) =>
        new()
        {
            SortingOrder = order,
            Style = new TextStyle
            {
                Font = Host.Current.Assets.Load<Font>("Fredoka-Bold"),
                Size = size,
                OutlineWidth = size * 0.15f,
                OutlineColor = Outline,
            },
        };
}
