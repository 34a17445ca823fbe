using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>A booster that the player owns and may take into the level.</summary>
public sealed class BoosterButton(BoosterConfig config) : Component
{
    private readonly SceneObject card = Ui.Node("Card", UiBox.Fill(), new Image("ui/card") { HasShadow = true });
    private readonly SceneObject chosenCard = Ui.Node(
        "Chosen",
        UiBox.Fill(),
        new Image("ui/button-green") { HasShadow = true }
    );
    private readonly SceneObject tick = Looks.Icon("ui/tick", UiBox.TopRight(80, 80, left: -18, down: -18));

    public BoosterConfig Config => config;

    public bool IsChosen { get; private set; }

    public static SceneObject Create(BoosterConfig config, long owned)
    {
        BoosterButton booster = new(config);
        Sprite? picture = Match3Settings
            .instance?.GetChipDisplaySettings(config.chipType, ItemColor.Uncolored)
            ?.displaySprite;
        return Ui.Node(
            $"Booster {config.boosterType}",
            UiBox.Middle(190, 214),
            booster,
            Looks.SoundingButton(booster.Switch),
            booster.card,
            booster.chosenCard,
            Ui.Node("Icon", UiBox.Middle(146, 146, up: 12), new Image(picture) { KeepsShape = true }),
            Looks.Badge($"x{owned}", UiBox.BottomRight(160, 124, left: -44, up: -34)),
            booster.tick
        );
    }

    protected override void Wake() => Show();

    private void Switch()
    {
        IsChosen = !IsChosen;
        Show();
    }

    private void Show()
    {
        card.SetActive(!IsChosen);
        chosenCard.SetActive(IsChosen);
        tick.SetActive(IsChosen);
    }
}
