using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Rooms;

/// <summary>The home: it shows the player's room, sells what is missing in it for stars, and is where every level begins.</summary>
public sealed partial class DecorateRoomScreen : UILayer
{
    /// <summary>The loading of a room.</summary>
    private readonly FrameRoutine updateEnumerator = new();

    /// <summary>What is being said or played.</summary>
    private readonly FrameRoutine animationEnumerator = new();

    /// <summary>From the play button to the board and back; it is the listener of the levels that start here.</summary>
    public StageRoad road { get; }

    /// <summary>None until a room is loaded, and again once it is unloaded.</summary>
    public DecoratingScene? scene => activeRoom?.sceneBehaviour.IsAlive() == true ? activeRoom.sceneBehaviour : null;

    public Room? activeRoom { get; private set; }

    public bool isRoomLoaded => scene is not null && activeRoom!.loadedRoom == RoomsDB.instance.ActiveRoom;

    public bool IsLoading => updateEnumerator.IsRunning;

    private static NavigationManager Screens => NavigationManager.instance!;

    private static Match3StagesDB.Stage Stage => Match3StagesDB.instance!.currentStage;

    /// <summary>Shows the home as it should be now; whatever covered it leads back here.</summary>
    public void Init()
    {
        isProgressReplaced = false;
        SyncIfDue();
        FinishInit();
    }

    public void ShowPregameDialog() => road.ShowPregameDialog();

    public void ButtonCallback_PlayButtonClick() => ShowPregameDialog();

    public void ButtonCallback_OnLivesClicked() => road.OnLivesClicked();

    public void ButtonCallback_OnSettingsButtonPress() => StageRoad.OpenSettings();

    public void ButtonCallback_OnRetry() => Init();

    /// <summary>The back key closes what is open or brings Tack's next line, and else asks whether to leave the game.</summary>
    public override void OnGoBack(NavigationManager nav)
    {
        if (confirmPurchasePanel.IsRunning)
        {
            confirmPurchasePanel.OnBackgroundClicked();
        }
        else if (variationPanel.IsRunning)
        {
            variationPanel.OnBackgroundClick();
        }
        else if (TalkingDialog.instance is { isActive: true } tack)
        {
            tack.ButtonCallback_OnClick();
        }
        else
        {
            StageRoad.AskToExit();
        }
    }

    protected override void OnEnable()
    {
        VxSoundSystem.Play(VxSoundSystem.MusicType.MainMenuMusic);
        if (isRoomLoaded && Screens.CurrentScreen != Object)
        {
            // It comes back behind a dialog and goes on where it was: whoever closes that shows it anew.
            VxUtil.Show(scene);
        }
        else
        {
            Init();
        }

        accelerometer.Init();
    }

    protected override void OnDisable() => VxUtil.Hide(scene);

    protected override void Update()
    {
        ShowReplacedProgress();
        OfferDailyGift();
        Sway();
        updateEnumerator.Step();
        animationEnumerator.Step();
    }

    /// <summary>The room that is shown, and the entry of the list that it was loaded for.</summary>
    public sealed record Room(string name, RoomsDB.Room loadedRoom, DecoratingScene sceneBehaviour);
}
