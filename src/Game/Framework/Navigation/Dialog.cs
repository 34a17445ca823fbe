using Corvella.Engine;
using Corvella.Framework;
using Action = Corvella.Framework.VisualStyleSet.ObjectStyle.Action;

namespace VxMatch3;

/// <summary>The message box for whatever the game has to ask or to tell.</summary>
public sealed class Dialog : Component
{
    private readonly Label textLabel = new("", TextStyles.Body(64));
    private readonly Label yesLabel = new("", TextStyles.Raised(64, Palette.DeepGreen));
    private readonly Label noLabel = new("", TextStyles.Raised(64, Palette.DeepRed));
    private readonly Label okLabel = new("", TextStyles.Raised(64, Palette.DeepGreen));
    private VisualStyleSet yesNoStyle = new();
    private VisualStyleSet okStyle = new();
    private Action<bool>? onComplete;
    private bool? backAnswer;

    public static Dialog? instance => NavigationManager.instance?.GetObject<Dialog>();

    public static SceneObject Create()
    {
        Dialog dialog = new();
        SceneObject question = Ui.Node(
            "Question",
            UiBox.BottomBar(150, up: 84),
            Looks.TextButton("ui/button-red", dialog.noLabel, UiBox.Middle(350, 150, -195), dialog.ButtonCallback_OnNo),
            Looks.TextButton(
                "ui/button-green",
                dialog.yesLabel,
                UiBox.Middle(350, 150, 195),
                dialog.ButtonCallback_OnYes
            )
        );
        SceneObject notice = Ui.Node(
            "Notice",
            UiBox.BottomBar(150, up: 84),
            Looks.TextButton("ui/button-green", dialog.okLabel, UiBox.Middle(420, 150), dialog.ButtonCallback_OnYes)
        );
        dialog.yesNoStyle = new VisualStyleSet { objects = [new(Action.Show, question), new(Action.Hide, notice)] };
        dialog.okStyle = new VisualStyleSet { objects = [new(Action.Hide, question), new(Action.Show, notice)] };
        return Ui.Node(
            "Dialog",
            UiBox.Fill(),
            dialog,
            new BackKey(dialog.OnBackKey),
            Looks.Shade(),
            Looks.Panel(
                UiBox.Middle(900, 620),
                Looks.Text(dialog.textLabel, UiBox.Fill(left: 90, bottom: 250, right: 90, top: 70)),
                question,
                notice
            )
        );
    }

    /// <summary>Asks a question; whoever is called back closes the dialog.</summary>
    /// <param name="backAnswer">What the back key answers: the choice that changes nothing. Null leaves it unanswered.</param>
    public void Show(string text, string yes, string no, Action<bool>? onComplete, bool? backAnswer = null)
    {
        this.backAnswer = backAnswer;
        VxUtil.ChangeText(yesLabel, yes);
        VxUtil.ChangeText(noLabel, no);
        Show(text, yesNoStyle, onComplete);
    }

    /// <summary>Tells something; without a callback the button closes the dialog.</summary>
    public void Show(string text, string ok, Action<bool>? onComplete = null)
    {
        backAnswer = true;
        VxUtil.ChangeText(okLabel, ok);
        Show(text, okStyle, onComplete);
    }

    public void ButtonCallback_OnYes() => Finish(true);

    public void ButtonCallback_OnNo() => Finish(false);

    private void OnBackKey()
    {
        if (backAnswer is { } answer)
        {
            VxSoundSystem.Play(VxSoundSystem.SFXType.CancelPress);
            Finish(answer);
        }
    }

    private void Show(string text, VisualStyleSet style, Action<bool>? onComplete)
    {
        style.Apply();
        VxUtil.ChangeText(textLabel, text);
        this.onComplete = onComplete;
        NavigationManager.instance?.Push(this, isModal: true);
    }

    private void Finish(bool success)
    {
        if (onComplete is not null)
        {
            onComplete(success);
        }
        else
        {
            NavigationManager.instance?.Remove(this);
        }
    }
}
