using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

public sealed partial class BuyPowerupDialog
{
    public static SceneObject Create()
    {
        BuyPowerupDialog dialog = new()
        {
            picture = new Image { KeepsShape = true, HasShadow = true },
            titleLabel = new Label("", TextStyles.Raised(78, Palette.DeepBlue)),
            descriptionLabel = new Label("", TextStyles.Body(50)),
            priceLabel = new Label("", TextStyles.Raised(84, Palette.DeepGreen)),
            quantityLabel = new Label("", TextStyles.OnCream(90)),
            coinsLabel = new Label("", TextStyles.OnCream(44)),
        };
        return Ui.Node(
            "BuyPowerupDialog",
            UiBox.Fill(),
            dialog,
            Looks.Shade(),
            Looks.Counter("ui/coin", dialog.coinsLabel, UiBox.Middle(300, 76, right: 20, up: 580)),
            Looks.Panel(
                UiBox.Middle(820, 900),
                Looks.Ribbon(dialog.titleLabel, UiBox.Top(780, 156, down: -60)),
                Ui.Node("Picture", UiBox.Top(300, 300, down: 120), dialog.picture),
                Looks.Text(dialog.quantityLabel, UiBox.Top(200, 110, down: 330, right: 190)),
                Looks.Text(dialog.descriptionLabel, UiBox.Top(660, 150, down: 440)),
                Looks.PriceButton(dialog.priceLabel, UiBox.Bottom(520, 190, up: 84), dialog.ButtonCallback_OnPressed),
                Looks.CloseButton(dialog.ButtonCallback_OnHide)
            )
        );
    }
}
