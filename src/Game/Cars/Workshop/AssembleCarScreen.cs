using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Rooms;
using Corvella.Screens;
using VxMatch3;

namespace Corvella.Cars;

/// <summary>
/// The workshop: the player turns the car, buys its parts for a star each and fits them by hand, repaints it, and goes
/// from here to the next level for more stars.
/// </summary>
public sealed partial class AssembleCarScreen : UILayer
{
    /// <summary>In a narrower window the swatch tray would hide a wheel even from its corner; in canvas units.</summary>
    private const float WidthForTrayBesideCar = 3300;

    /// <summary>Down to the lower edge of "Car Complete", in canvas units.</summary>
    private const float HeightOfBanner = 660;

    /// <summary>The loading of a car.</summary>
    private readonly FrameRoutine updateEnumerator = new();

    /// <summary>The unveiling of a part, or what Tack says of the next stage.</summary>
    private readonly FrameRoutine animationEnumerator = new();
    private readonly GarageView view;
    private LoadedAsset? activeRoom;

    public CarScene? scene => activeRoom?.sceneBehaviour is { IsDestroyed: false } loaded ? loaded : null;

    /// <summary>The car that the player has chosen is the one that stands here.</summary>
    public bool isRoomLoaded => scene is not null && activeRoom!.loadedCar == CarsDB.instance.Active;

    /// <summary>Only while a car stands here.</summary>
    public SoundSet<WorkshopSound> sounds => scene!.sounds;

    private CarModel carModel => scene!.carModel;

    private CompletionDialog tasksDialog => field ??= CompletionDialog.instance!;

    private TalkingDialog talkingDialog => field ??= TalkingDialog.instance!;

    /// <summary>Shows the chosen car, ready for play.</summary>
    public void Init()
    {
        RoomsBackend.instance.Enter(RoomsBackend.Side.Cars, CarsDB.instance.LastOpen);
        if (scene is not null)
        {
            CarsDB.instance.SelectOpen();
        }

        playButton.Show(Match3StagesDB.instance!.currentStage);
        if (animationEnumerator.IsRunning || (isRoomLoaded && NavigationManager.instance!.CurrentScreen != Object))
        {
            // Something covered the screen in the middle of the work or behind a dialog, and it goes on from there.
            view.Show(scene!);
        }
        else if (isRoomLoaded)
        {
            ShowLoadedCar();
        }
        else
        {
            LoadScene();
        }
    }

    /// <summary>Where a point of the car is seen, in canvas units from the screen's middle; the middle without a car.</summary>
    public Vector2 TransformWorldCarPointToLocalUIPosition(Vector3 worldCarPoint) =>
        scene is not null && NavigationManager.instance?.GetCamera() is { } uiCamera
            ? box.ToUnits(uiCamera.ScreenToWorld(scene.camera.WorldToScreenPoint(worldCarPoint).AsVector2()))
            : Vector2.Zero;

    public bool IsFacingCamera(Vector3 forward) =>
        scene is null || Vector3.Dot(forward, scene.camera.cameraForward) < 0;

    /// <summary>Glides into the view of that name, if the car has one.</summary>
    public void LookFrom(string cameraName)
    {
        if (scene?.camera.GetCarCamera(cameraName) is { } settings)
        {
            scene.camera.AnimateIntoSettings(settings);
        }
    }

    public void ButtonCallback_PlayButtonClick() => road.ShowPregameDialog();

    public void ButtonCallback_OnRetry() => Init();

    public void ButtonCallback_OnLivesClicked() => road.OnLivesClicked();

    public void ButtonCallback_OnSettingsButtonPress() => StageRoad.OpenSettings();

    public void ButtonCallback_OnHome() => NavigationManager.instance!.Remove(this);

    public void ButtonCallback_OnCars() => ScrollableSelectCarScreen.instance!.Show(null);

    /// <summary>
    /// The back key ends a choice, a line of Tack's or the look inside, or else leads home; a part that was begun is
    /// finished first.
    /// </summary>
    public override void OnGoBack(NavigationManager nav)
    {
        if (variationPanel.IsRunning)
        {
            variationPanel.OnBackgroundClick();
        }
        else if (talkingDialog.isActive)
        {
            talkingDialog.ButtonCallback_OnClick();
        }
        else if (!animationEnumerator.IsRunning)
        {
            VxSoundSystem.Play(backSound);
            if (slider.IsRunning)
            {
                slider.Toggle();
            }
            else
            {
                ButtonCallback_OnHome();
            }
        }
    }

    protected override void Wake() => FileIOChanges.instance.OnChange(OnProgressReplaced);

    protected override void OnEnable() => Init();

    protected override void OnDisable() => view.Hide();

    protected override void Update()
    {
        scene?.camera.CoveredShare = CoveredHeight() / box.Size.Y;
        scene?.camera.CoveredTopShare = WellDoneScreen.instance is { IsRunning: true }
            ? HeightOfBanner / box.Size.Y
            : 0;
        updateEnumerator.Step();
        if (!animationEnumerator.Step() && Host.Current.IsForDeveloper && isInFreePlay)
        {
            ReadDeveloperKeys(Host.Current.Input.TypedText);
        }
    }

    /// <summary>Up to where a panel covers the window, in canvas units. Lines said during the work leave the view alone.</summary>
    private float CoveredHeight() =>
        tasksDialog.IsRunning ? 710
        : variationPanel.IsRunning && box.Size.X < WidthForTrayBesideCar ? 660
        : talkingDialog.isActive ? 510
        : 0;

    private void OnProgressReplaced()
    {
        if (isInFreePlay)
        {
            Init();
        }
    }

    private void LoadScene()
    {
        activeRoom = null;
        view.Hide();
        HideWidgets();
        loadingSceneStyle.Apply();
        updateEnumerator.Start(DoLoadScene());
    }

    private IEnumerator DoLoadScene()
    {
        // The frame in which the screens are made is long enough without the catalogue being read in it.
        yield return null;
        CarsDB.instance.SelectOpen();
        CarsDB.Car car = CarsDB.instance.Active;
        CarsDB.LoadCarRequest request = new(car);
        for (IEnumerator loading = CarsDB.instance.Load(request); loading.MoveNext(); )
        {
            progressBarSprite.Fill = request.progress;
            yield return null;
        }

        if (car.sceneBehaviour is not { } loaded)
        {
            retryLoadingStyle.Apply();
            yield break;
        }

        progressBarSprite.Fill = 1;
        loaded.carModel.InitForRuntime();
        loaded.camera.Init(inputHandler);
        for (IEnumerator rehearsal = view.Rehearse(loaded); rehearsal.MoveNext(); )
        {
            yield return null;
        }

        activeRoom = new LoadedAsset(car, loaded);
        slider.Reset();
        NavigationManager.instance!.SoftenChange();
        ShowLoadedCar();
    }

    private void ShowLoadedCar()
    {
        view.Show(scene!);
        HideWidgets();
        roomLoadedStyle.Apply();

        // The game may have been closed between the last part and the car's gift.
        if (IsEndingDue())
        {
            OnCompleteRoom();
        }
        else if (StageRoad.TakeStartMessages() is [_, ..] news)
        {
            animationEnumerator.StartNow(Routine.Of(Tell(news)));
        }
        else
        {
            InitScene();
        }
    }

    private void HideWidgets()
    {
        StopReactingToClick();
        HideAllButtons();
        VxUtil.Hide(widgetsToHide);
    }

    /// <summary>N gives the next part, P takes the last one back.</summary>
    private void ReadDeveloperKeys(string typed)
    {
        if (typed is not ("n" or "p"))
        {
            return;
        }

        IEnumerable<CarPartInfo> sold = carModel
            .parts.Select(static part => part.partInfo)
            .Where(static info => !info.isDefault);
        CarPartInfo? changed =
            typed == "n"
                ? sold.Where(static info => !info.isOwned).MinBy(static info => info.groupIndex)
                : sold.Where(static info => info.isOwned).MaxBy(static info => info.groupIndex);
        changed?.isOwned = typed == "n";
        InitScene();
    }

    /// <summary>The car that stands in the workshop.</summary>
    private sealed record LoadedAsset(CarsDB.Car loadedCar, CarScene sceneBehaviour);
}
