using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Cars;

/// <summary>
/// The swatch of one variation, with a tick while it is the chosen one: a paint is a blob of its colour, any other look a
/// picture of the piece that has it.
/// </summary>
public sealed class CarVariationButton : Component
{
    private readonly Image image = new("ui/swatch-colour");
    private readonly SceneObject blob;
    private readonly CameraPicture look = new();
    private readonly LookPicture lookPicture;
    private readonly Label title = new("", TextStyles.OnCream(38));
    private readonly SceneObject tick = Looks.Icon("ui/mark-right", UiBox.TopRight(84, 84, left: -6, down: -10));
    private CarVariationPanel? variationPanel;

    private CarVariationButton()
    {
        blob = Ui.Node("Colour", UiBox.Middle(176, 176, up: 34), image, Looks.Icon("ui/swatch-shine", UiBox.Fill()));
        lookPicture = new LookPicture(look);
    }

    public int variationIndex { get; private set; }

    public static SceneObject Create()
    {
        CarVariationButton button = new();
        SceneObject swatch = Looks.Swatch(
            button.OnClick,
            button.blob,
            Ui.Node("Look", UiBox.Middle(212, 188, up: 34), button.look, button.lookPicture),
            Looks.Text(button.title, UiBox.Bottom(224, 52, up: 40)),
            button.tick
        );
        return swatch.Add(button).Object;
    }

    /// <param name="panel">Told of a press.</param>
    /// <param name="index">The variation's place in its group.</param>
    /// <param name="variation">What is offered.</param>
    /// <param name="piece">What has this look; none for a paint.</param>
    /// <param name="side">From which the piece is seen.</param>
    public void Init(
        CarVariationPanel panel,
        int index,
        CarModelInfo.VariantGroup.Variation variation,
        CarModelSubpart? piece,
        CarCamera.State side
    )
    {
        (variationPanel, variationIndex) = (panel, index);
        (image.Color, title.Text) = (variation.uiSpriteColor, variation.title);
        blob.SetActive(piece is null);
        lookPicture.Object.SetActive(piece is not null);
        if (piece is not null)
        {
            lookPicture.Show(piece, index, side);
        }
    }

    public void OnClick()
    {
        VxSoundSystem.Play(VxSoundSystem.SFXType.Flip);
        variationPanel?.ButtonCallback_OnChange(this);
    }

    protected override void LateUpdate() => tick.SetActive(variationPanel?.selectedVariation == variationIndex);
}
