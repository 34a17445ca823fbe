using Corvella.Engine;

namespace Corvella.Framework;

/// <summary>Takes the colour from a button, which then fills with it from the left.</summary>
internal sealed class PaleCover
{
    private const float Strength = 0.62f;

    private readonly RectangleMask uncoloured = new();

    private readonly Image shape = new()
    {
        Color = Color.FromHex("#FFF3DE").WithAlpha(Strength),
        Adjustment = ColorAdjustment.Neutral with { Whiteness = 1 },
    };

    private readonly SceneObject cover;

    public PaleCover() => cover = Ui.Node("Pale", UiBox.Fill(), uncoloured, Ui.Node("Shape", UiBox.Fill(), shape));

    /// <param name="button">The first picture on it is its ground.</param>
    /// <param name="colour">How much of it has its colour, from 0 to 1.</param>
    public void Show(SceneObject button, float colour)
    {
        cover.SetActive(colour < 1);
        if (colour >= 1)
        {
            return;
        }

        Image ground = button.GetInChildren<Image>(includeInactive: true)!;
        (shape.Sprite, shape.BorderScale) = (ground.Sprite, ground.BorderScale);
        cover.SetParent(button);
        Rect frame = button.Get<UiBox>()!.Frame;
        float coloured = frame.Width * colour;
        uncoloured.Frame = new Rect(
            (frame.Left + coloured) / Sprite.UnitsPerWorldUnit,
            frame.Bottom / Sprite.UnitsPerWorldUnit,
            (frame.Width - coloured) / Sprite.UnitsPerWorldUnit,
            frame.Height / Sprite.UnitsPerWorldUnit
        );
    }
}
