using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The button of one in-game powerup, with the number that the player has.</summary>
public sealed partial class PowerupsPanelPowerup : Component
{
    private PowerupsPanel? panel;

    public required Image picture { get; init; }

    /// <summary>The arrow that points at the powerup when the last moves can't finish the goals.</summary>
    public required SceneObject arrowAnimator { get; init; }
    public required Label countLabel { get; init; }
    public required ItemStyleSet activeStyle { get; init; }

    /// <summary>The pale look of a powerup that the player doesn't have.</summary>
    public required ItemStyleSet notActiveStyle { get; init; }

    public PowerupsDB.PowerupDefinition? powerup { get; private set; }

    /// <summary>Creates a card of 226 x 240 with the powerup and its number.</summary>
    public static SceneObject Create()
    {
        Image image = new() { KeepsShape = true, HasShadow = true };
        Image card = new("ui/powerup-card") { HasShadow = true };
        Label count = new("", TextStyles.OnColor(54, Palette.DeepGreen));
        SceneObject arrow = Looks.BobbingArrow(UiBox.Top(100, 100, down: -78));
        arrow.Add(new Overlay { Layers = 5 });
        PowerupsPanelPowerup button = new()
        {
            picture = image,
            arrowAnimator = arrow,
            countLabel = count,
            activeStyle = new(new ItemStyle(image, Color.White)),
            notActiveStyle = new(new ItemStyle(image, Color.White.WithAlpha(0.6f))),
        };
        return Ui.Node(
            "Powerup",
            UiBox.Middle(226, 240),
            button,
            new Button(button.ButtonCallback_OnPressed),
            card,
            Ui.Node("Picture", UiBox.Middle(214, 214, right: -19, up: 33), image),
            Ui.Node(
                "Count",
                UiBox.Middle(96, 96, right: 84, up: -79),
                new Image("ui/count-badge"),
                Looks.Text(count, UiBox.Fill(10, 14, 10, 10))
            ),
            arrow
        );
    }

    public void Init(PowerupsDB.PowerupDefinition definition, PowerupsPanel owner)
    {
        powerup = definition;
        panel = owner;
        PowerupPictures.Show(definition.type, picture);
        long owned = definition.ownedCount;
        (owned > 0 ? activeStyle : notActiveStyle).Apply();
        VxUtil.ChangeText(countLabel, owned > 0 ? $"{owned}" : "-");
        VxUtil.Hide(arrowAnimator);
    }

    public void ShowArrow() => VxUtil.SetActive(arrowAnimator, powerup is { ownedCount: > 0 });

    public void ButtonCallback_OnPressed()
    {
        VxUtil.Hide(arrowAnimator);
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        panel?.gameScreen?.Callback_ShowActivatePowerup(this);
    }
}
