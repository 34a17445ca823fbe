using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>
/// The road of a level: from the play button over the dialogs to the board, and back with what it brought. It stands on
/// the screen that it starts from, the home or the workshop; what differs between them are its hooks.
/// </summary>
public sealed partial class StageRoad : Component, Match3GameListener
{
    /// <summary>What comes next, once nothing else has the player's attention.</summary>
    private Action? followUp;

    private bool isTackSpeaking;

    /// <summary>A dialog of the road was closed, and the screen is to show its controls again.</summary>
    public Action? showAgain { get; init; }

    /// <summary>The dialog before a level, or a word of Tack's, is about to cover the screen.</summary>
    public Action? hideControls { get; init; }

    /// <summary>The board has come up and has hidden the screen.</summary>
    public Action? levelShown { get; init; }

    /// <summary>True while the screen can't be interrupted, as when it loads.</summary>
    public Func<bool>? isBusy { get; init; }

    /// <summary>The board brings no background of its own: the screen's scene stays behind it.</summary>
    public bool disableBackground { get; init; }

    public bool asksForRating { get; init; }

    /// <summary>What the first win of a stage brings.</summary>
    public int numberOfStars { get; init; } = 1;

    /// <summary>Where what was won flies to; the first counters on the screen unless others are named.</summary>
    public CurrencyPanel? currencyPanel
    {
        get => field ?? Object.GetInChildren<CurrencyPanel>(includeInactive: true);
        set;
    }

    private static NavigationManager Screens => NavigationManager.instance!;

    private static Match3StagesDB Stages => Match3StagesDB.instance!;

    private bool IsInFront =>
        Screens.CurrentScreen == Object && TalkingDialog.instance is not { isActive: true } && isBusy?.Invoke() != true;

    /// <summary>The player's settings, or the developer's.</summary>
    public static void OpenSettings() =>
        Screens.Push(ConfigBase.instance.debug ? Find<SettingsScreen>() : Find<InGameSettingsScreen>());

    public static void AskToExit() =>
        Find<Dialog>()
            .Show(
                "Exit Game?",
                "Stay",
                "Exit",
                static stays =>
                {
                    if (stays)
                    {
                        Screens.Remove(Find<Dialog>());
                    }
                    else
                    {
                        Host.Current.Quit();
                    }
                },
                backAnswer: true
            );

    /// <summary>What the current stage begins with, for the first who asks; after that it counts as said.</summary>
    public static List<string> TakeStartMessages()
    {
        Match3StagesDB.Stage stage = Stages.currentStage;
        if (stage.startMessages.Count == 0 || stage.isIntroMessageShown)
        {
            return [];
        }

        stage.isIntroMessageShown = true;
        return stage.startMessages.ConvertAll(static line => line.Replace("\\n", "\n"));
    }

    public void ShowPregameDialog() => ShowPregameDialog(isRetry: false);

    /// <summary>Offers the missing lives, if any are missed.</summary>
    public void OnLivesClicked()
    {
        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        if (EnergyManager.instance is { isFreeEnergy: false, isFullLives: false })
        {
            OfferLives(onRefilled: null);
        }
    }

    /// <summary>Lets Tack say what the current stage begins with, once; false when there is nothing to say.</summary>
    public bool TellStartMessages(Action? onComplete = null)
    {
        List<string> lines = TakeStartMessages();
        if (lines.Count > 0)
        {
            Say(lines, onComplete);
        }

        return lines.Count > 0;
    }

    protected override void OnEnable() => ShowSpeech(true);

    protected override void OnDisable() => ShowSpeech(false);

    protected override void Update()
    {
        if (followUp is { } next && IsInFront)
        {
            followUp = null;
            next();
        }
    }

    private static T Find<T>()
        where T : Component => Screens.GetObject<T>()!;

    private void Say(List<string> lines, Action? onComplete = null, string? speaker = null)
    {
        isTackSpeaking = true;
        Find<TalkingDialog>()
            .Show(
                new TalkingDialog.ShowArguments
                {
                    thingsToSay = lines,
                    speaker = speaker,
                    onComplete = OnSaid,
                }
            );

        void OnSaid()
        {
            isTackSpeaking = false;
            onComplete?.Invoke();
        }
    }

    /// <summary>Tack waits while another screen covers this one, and goes on where he was.</summary>
    private void ShowSpeech(bool isShown)
    {
        if (isTackSpeaking && TalkingDialog.instance is { isActive: true } speech)
        {
            VxUtil.SetActive(speech, isShown);
        }
    }

    /// <summary>A screen that comes back may first hand over to another, as to the cloud sync: that goes first.</summary>
    private void WhenInFront(Action next)
    {
        followUp = next;
        Update();
    }

    private void ShowPregameDialog(bool isRetry)
    {
        followUp = null;
        hideControls?.Invoke();
        Find<PreGameDialog>().Show(Stages.currentStage, showAgain, StartGame, isRetry);
    }

    private void OfferLives(Action? onRefilled) =>
        Find<OutOfLivesDialog>()
            .Show(
                LivesPriceConfig.instance!.GetPriceForLevelOrDefault(Stages.currentStage.index),
                onAllLivesRefilled: onRefilled,
                onMinLivesAvailable: onRefilled,
                onHide: showAgain
            );

    /// <summary>A refill from nothing tells of the first life and then of all: only the first call finds the dialog.</summary>
    private void OnLivesRefilled()
    {
        OutOfLivesDialog dialog = Find<OutOfLivesDialog>();
        if (Screens.IsOnStack(dialog))
        {
            dialog.Hide();
            WhenInFront(ShowPregameDialog);
        }
    }
}
