using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace Corvella.Screens;

/// <summary>Stands between the play button and the board: what the stage asks for, and which boosters go along.</summary>
public sealed class PreGameDialog : UILayer
{
    private const float HeightWithBoosters = 1080;
    private const float HeightWithoutBoosters = 780;

    private readonly Label title = new("", TextStyles.Raised(92, Palette.DeepBlue));
    private readonly Label playLabel = new();
    private readonly SceneObject goals = Ui.Node("Goals", UiBox.Fill(), new Stack { IsRow = true, Spacing = 40 });
    private readonly SceneObject boosters = Ui.Node(
        "Boosters",
        UiBox.Top(820, 214, down: 560),
        new Stack { IsRow = true, Spacing = 20 }
    );
    private readonly SceneObject boostersHeading = Looks.Heading("Pick your boosters", UiBox.Top(820, 70, down: 482));
    private readonly SceneObject hardBadge = Looks.Icon(
        "ui/badge-hard",
        UiBox.TopLeft(190, 190, right: -30, down: -96)
    );
    private readonly SceneObject nightmareBadge = Looks.Icon(
        "ui/badge-nightmare",
        UiBox.TopLeft(190, 190, right: -30, down: -96)
    );
    private readonly SceneObject panel;

    private Match3StagesDB.Stage? stage;
    private Action<Match3GameParams>? onStart;

    private PreGameDialog() =>
        panel = Looks.Panel(
            UiBox.Middle(980, HeightWithBoosters, up: -54),
            Looks.Ribbon(title, UiBox.Top(780, 156, down: -58)),
            Looks.CloseButton(Close),
            hardBadge,
            nightmareBadge,
            Looks.Heading("Goals", UiBox.Top(820, 70, down: 140)),
            Looks.Inset(UiBox.Top(820, 236, down: 218), goals),
            boostersHeading,
            boosters,
            Looks.TextButton("ui/button-green", playLabel, UiBox.Bottom(580, 190, up: 68), Play)
        );

    public static SceneObject Create()
    {
        PreGameDialog dialog = new();
        return Ui.Node("PreGame", UiBox.Fill(), dialog, Looks.Shade(), PlayerBar.Create(), dialog.panel);
    }

    /// <summary>Opens the dialog; the play button hands on how the player wants to start.</summary>
    /// <param name="stage">What is to be played.</param>
    /// <param name="isRetry">After a loss.</param>
    /// <param name="onStart">Starts the stage.</param>
    public void Show(Match3StagesDB.Stage stage, bool isRetry, Action<Match3GameParams> onStart)
    {
        this.stage = stage;
        this.onStart = onStart;
        VxUtil.ChangeText(playLabel, isRetry ? "Try again" : "Play");
        playLabel.Style = TextStyles.Raised(isRetry ? 92 : 112, Palette.DeepGreen);
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    public override void OnGoBack(NavigationManager nav)
    {
        VxSoundSystem.Play(backSound);
        Close();
    }

    protected override void OnEnable()
    {
        if (stage is null)
        {
            return;
        }

        VxUtil.ChangeText(title, $"Level {stage.index + 1}");
        VxUtil.SetActive(hardBadge, stage.difficulty == Difficulty.Hard);
        VxUtil.SetActive(nightmareBadge, stage.difficulty == Difficulty.Nightmare);
        ShowGoals(stage);
        ShowBoosters(stage);
    }

    private static void Close() => NavigationManager.instance?.Pop();

    private static SceneObject MakeGoal(GoalConfig goal)
    {
        Sprite? picture = Match3Settings.instance?.PictureOfGoal(goal.chipType, goal.itemColor);
        return Ui.Node(
            "Goal",
            UiBox.Middle(216, 220),
            Ui.Node("Icon", UiBox.Top(156, 156, down: 2), new Image(picture) { KeepsShape = true }),
            Looks.Text($"{goal.collectCount}", TextStyles.OnCream(58), UiBox.Bottom(216, 84, up: -6))
        );
    }

    private static void Clear(SceneObject row)
    {
        while (row.Children.Count > 0)
        {
            row.Children[^1].Destroy();
        }
    }

    private void ShowGoals(Match3StagesDB.Stage stage)
    {
        Clear(goals);
        foreach (GoalConfig goal in StageGoals.Of(stage))
        {
            MakeGoal(goal).SetParent(goals);
        }
    }

    private void ShowBoosters(Match3StagesDB.Stage stage)
    {
        Clear(boosters);
        foreach (BoosterConfig booster in stage.stages.defaultBoosters)
        {
            long owned = PlayerInventory.instance.OwnedCount(booster.boosterType);
            if (owned > 0 && !stage.forbittenBoosters.Contains(booster.boosterType))
            {
                BoosterButton.Create(booster, owned).SetParent(boosters);
            }
        }

        bool hasBoosters = boosters.Children.Count > 0;
        VxUtil.SetActive(boostersHeading, hasBoosters);
        panel.Get<UiBox>()!.SizeDelta = new(980, hasBoosters ? HeightWithBoosters : HeightWithoutBoosters);
    }

    private void Play()
    {
        Match3GameParams gameParams = new() { stage = stage };
        foreach (SceneObject booster in boosters.Children)
        {
            if (booster.Get<BoosterButton>() is { IsChosen: true } chosen)
            {
                gameParams.activeBoosters.Add(chosen.Config);
                gameParams.boughtBoosters.Add(chosen.Config);
            }
        }

        Close();
        onStart?.Invoke(gameParams);
    }
}
