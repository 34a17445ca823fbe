using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <content>A large heart with the lives, the clock, and the button that refills them.</content>
public sealed partial class OutOfLivesDialog
{
    private readonly Label title = Looks.TitleLabel();
    private readonly Label livesCountLabel = new("", TextStyles.Raised(180, Palette.DeepRed));
    private readonly Label timeCaption = new("", TextStyles.Body(54));
    private readonly Label timeCountLabel = new("", TextStyles.OnCream(48));
    private readonly SceneObject coins = CurrencyCountLabel.Create(UiBox.Top(290, 76, down: -162, right: 15));
    private readonly PriceButton refill;
    private readonly SceneObject done;

    private OutOfLivesDialog()
    {
        refill = PriceButton.Create("Refill", UiBox.Bottom(760, 190, up: 83), ButtonCallback_RefillLives);
        done = Looks.GreenButton("OK", UiBox.Bottom(520, 190, up: 83), Hide, size: 88);
    }

    public static SceneObject Create()
    {
        OutOfLivesDialog dialog = new();
        return Ui.Node(
            "OutOfLivesDialog",
            UiBox.Fill(),
            dialog,
            new BackKey(dialog.Hide),
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(980, 1070, up: -45),
                dialog.coins,
                Looks.Title(dialog.title),
                Looks.CloseButton(dialog.Hide),
                Looks.Showcase(
                    UiBox.Top(820, 450, down: 145),
                    Looks.Icon("ui/heart", UiBox.Middle(400, 400, up: -6)),
                    Looks.Text(dialog.livesCountLabel, UiBox.Middle(260, 220, up: 10))
                ),
                Looks.Text(dialog.timeCaption, UiBox.Top(320, 90, down: 641, right: -214)),
                Looks
                    .Counter("ui/clock", dialog.timeCountLabel, UiBox.Top(254, 74, down: 649, right: 184), 104)
                    .Scaled(1.3f),
                dialog.refill.Object,
                dialog.done
            )
        );
    }

    private void UpdateVisuals()
    {
        bool isFull = currentState.lives >= maxLives;
        title.Text =
            isFull ? "Lives are full"
            : currentState.lives == 0 ? "Out of lives"
            : "More lives";
        VxUtil.ChangeText(livesCountLabel, currentState.lives);
        timeCaption.Text = isFull ? "Your lives" : "Next life in";
        timeCountLabel.Text = isFull
            ? "Full"
            : VxFormat.FormatTimeSpan(TimeSpan.FromSeconds(currentState.secsToNextLife));
        coins.Get<CurrencyCountLabel>()!.Refresh();
        refill.Show(RefillPrice);
        VxUtil.SetActive(refill, !isFull);
        done.SetActive(isFull);
    }
}
