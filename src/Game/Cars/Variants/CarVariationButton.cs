using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>The swatch of one variation: a blob of its colour over its name, with a tick while it is the chosen one.</summary>
public sealed class CarVariationButton : Component
{
    private readonly Image image = new("ui/swatch-colour");
    private readonly Label title = new("", TextStyles.OnCream(38));
    private readonly SceneObject tick = Looks.Icon("ui/mark-right", UiBox.TopRight(84, 84, left: -6, down: -10));
    private CarVariationPanel? variationPanel;

    public int variationIndex { get; private set; }

    public static SceneObject Create()
    {
        CarVariationButton button = new();
        SceneObject swatch = Looks.Swatch(
            button.OnClick,
            Ui.Node(
                "Colour",
                UiBox.Middle(176, 176, up: 34),
                button.image,
                Looks.Icon("ui/swatch-shine", UiBox.Fill())
            ),
            Looks.Text(button.title, UiBox.Bottom(224, 52, up: 40)),
            button.tick
        );
        return swatch.Add(button).Object;
    }

    public void Init(CarVariationPanel panel, int index, CarModelInfo.VariantGroup.Variation variation)
    {
        (variationPanel, variationIndex) = (panel, index);
        (image.Color, title.Text) = (variation.uiSpriteColor, variation.title);
    }

    public void OnClick()
    {
        VxSoundSystem.Play(VxSoundSystem.SFXType.Flip);
        variationPanel?.ButtonCallback_OnChange(this);
    }

    protected override void LateUpdate() => tick.SetActive(variationPanel?.selectedVariation == variationIndex);
}
