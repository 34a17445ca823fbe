using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>
/// The developers' settings: they reset the progress, and open the screens that players never see. The start of the
/// game sets the actions of higher layers; a button without an action isn't shown.
/// </summary>
public sealed class SettingsScreen : UILayer
{
    private SceneObject[] experimentsButton = [];
    private SceneObject[] stagesSelectionButton = [];

    /// <summary>Resets all rooms and cars.</summary>
    public Action? resetRooms { get; init; }

    /// <summary>Gives this installation a new identity, so that the statistics count a new player.</summary>
    public Action? resetIdentity { get; init; }

    /// <summary>Deletes downloaded rooms and cars.</summary>
    public Action? clearCache { get; init; }

    public Action? showExperiments { get; init; }

    public Action? showLevelEditor { get; init; }

    private static NavigationManager Screens => NavigationManager.instance!;

    public static SceneObject Create(SettingsScreen screen)
    {
        bool hasStarsPage = WebAddress.IsSafe(ConfigBase.instance.giveStarsUrl);
        screen.stagesSelectionButton = Entry("Pick a stage", screen.ButtonCallback_ShowStageSelectionScreen);
        screen.experimentsButton = Entry(
            "Experiments",
            screen.ButtonCallback_ShowExperimentsScreen,
            isOfUse: screen.showExperiments is not null
        );
        PlayButton coins = new() { coins = new VxMath.FloatRange(500, 500) };
        SceneObject[] buttons =
        [
            Opener("Player's settings", "Settings"),
            Opener("Daily gifts", "DailyGifts"),
            Opener("Pick a room", "All rooms"),
            .. screen.stagesSelectionButton,
            .. Entry("Level editor", screen.showLevelEditor),
            .. screen.experimentsButton,
            .. Entry("Take 500 coins", coins.OnClick),
            .. Entry("Give stars", screen.ButtonCallback_GiveStars, isOfUse: hasStarsPage),
            .. Entry("Clear cache", screen.ButtonCallback_ClearCache, isOfUse: screen.clearCache is not null),
            Looks.RedButton("Reset progress", EntryBox(), screen.AskToReset, size: 54),
        ];
        return Ui.Node(
            "DeveloperSettings",
            UiBox.Fill(),
            screen,
            coins,
            InGameSettingsScreen.Ground(),
            ColumnPanel.Create(up: -30, [Looks.Title("Developer"), Looks.CloseButton(screen.Close)], buttons)
        );
    }

    public override void OnGoBack(NavigationManager nav)
    {
        VxSoundSystem.Play(backSound);
        Close();
    }

    /// <summary>Resets the progress. Boosters, hammers and the answers about rating stay.</summary>
    public void ResetGameProgress()
    {
        Match3StagesDB.instance?.ResetAll();
        resetRooms?.Invoke();
        VxPlayerSettings.instance.ResetEverything();
        ConfigBase.SetAudioMixerValues(VxPlayerSettings.instance.isMusicOff, VxPlayerSettings.instance.isSoundFXOff);
        EnergyManager.instance.FillEnergy();
        resetIdentity?.Invoke();
    }

    public void ButtonCallback_ResetGameProgress()
    {
        ResetGameProgress();
        Screens.PopThrough(this);
    }

    /// <summary>
    /// Resets the progress; this gives the stars of a new player. The game doesn't use it: its button calls
    /// <see cref="ButtonCallback_ResetGameProgress"/>, which does the same.
    /// </summary>
    public void ButtonCallback_ResetAndGiveStars() => ButtonCallback_ResetGameProgress();

    public void ButtonCallback_GiveStars() => Host.Current.Shell.OpenPage(ConfigBase.instance.giveStarsUrl);

    public void ButtonCallback_ClearCache() => clearCache?.Invoke();

    public void ButtonCallback_ShowExperimentsScreen() => showExperiments?.Invoke();

    public void ButtonCallback_ShowStageSelectionScreen() => Screens.GetObject<StageSelectionScreen>()?.Show();

    protected override void OnEnable() =>
        VxUtil.SetActive([.. experimentsButton, .. stagesSelectionButton], ConfigBase.instance.debug);

    private static UiBox EntryBox() => UiBox.Middle(760, 124);

    private static SceneObject[] Entry(string name, Action? clicked, bool isOfUse = true) =>
        clicked is null || !isOfUse ? [] : [Looks.CreamButton(name, EntryBox(), clicked)];

    private static SceneObject Opener(string name, string screenName) =>
        Looks.CreamButton(name, EntryBox(), new NavigationButton { screenName = screenName });

    private void Close() => Screens.Remove(this);

    private void AskToReset() =>
        MessageDialog.instance?.ShowYesNo(
            "Start over?",
            $"Stages, rooms, cars, coins and stars will be gone{(VxPlayerSettings.instance.canCloudSync ? ", in the cloud too" : "")}.",
            "Reset",
            "Keep",
            resets =>
            {
                Screens.PopAbove(this);
                if (resets)
                {
                    ButtonCallback_ResetGameProgress();
                }
            }
        );
}
