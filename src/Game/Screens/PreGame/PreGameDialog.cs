using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using VxMatch3;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace Corvella.Screens;

/// <summary>Stands between the play button and the board: what the stage asks for, and which boosters go along.</summary>
public sealed partial class PreGameDialog : Component
{
    private readonly List<PreGameDialogBoosterItem> usedBoosters = [];
    private Match3StagesDB.Stage? stage;
    private Action? onHide;
    private Action<Match3GameParams>? onStart;

    /// <summary>Who has failed before is pointed to the boosters that could help.</summary>
    internal bool WasStagePlayed => stage is { timesPlayed: > 0 };

    /// <param name="stage">What is to be played.</param>
    /// <param name="onHide">The player has closed the dialog.</param>
    /// <param name="onStart">The player wants to play, with these boosters.</param>
    /// <param name="isRetry">After a loss.</param>
    public void Show(
        Match3StagesDB.Stage stage,
        Action? onHide,
        Action<Match3GameParams>? onStart,
        bool isRetry = false
    )
    {
        (this.stage, this.onHide, this.onStart) = (stage, onHide, onStart);
        ShowPlayLabel(isRetry);
        NavigationManager.instance?.Push(this, isModal: true);
        VxSoundSystem.Play(VxSoundSystem.SFXType.FlyIn);
    }

    /// <summary>Nothing leaves the inventory here: boosters are taken when play begins.</summary>
    public void ButtonCallback_OnPlayButtonClicked()
    {
        NavigationManager.instance?.Remove(this);
        Match3GameParams gameParams = new();
        foreach (PreGameDialogBoosterItem item in usedBoosters)
        {
            if (item.booster is { active: true, owned: > 0, config: var config })
            {
                gameParams.activeBoosters.Add(config);
                gameParams.boughtBoosters.Add(config);
            }
        }

        VxSoundSystem.Play(VxSoundSystem.SFXType.ButtonPress);
        onStart?.Invoke(gameParams);
    }

    /// <summary>Leaves before it tells the caller, who may open something else.</summary>
    public void ButtonCallback_Hide()
    {
        NavigationManager.instance?.Remove(this);
        onHide?.Invoke();
    }

    /// <summary>One that isn't owned leads to the shop, unless the player would look for it there in vain.</summary>
    public void OnBoosterClicked(PreGameDialogBoosterItem.BoosterDefinition booster)
    {
        if (booster.owned > 0)
        {
            booster.active = !booster.active;
        }
        else if (booster.isSold)
        {
            CurrencyPurchaseDialog.Open();
        }
        else
        {
            Dialog.instance?.Show("You have none of these. Gift boxes bring more!", "OK");
        }
    }

    protected override void OnEnable()
    {
        IAPManager.instance?.BelongingsChanged += ShowWhatHasCome;
        if (stage is not null)
        {
            ShowStage(stage);
        }
    }

    protected override void OnDisable() => IAPManager.instance?.BelongingsChanged -= ShowWhatHasCome;

    /// <summary>Packs arrive after the shop was closed, and another computer may have passed the stage.</summary>
    private void ShowWhatHasCome()
    {
        usedBoosters.ForEach(item => item.Init(item.booster.config, this, resetSelection: false));
        if (Match3StagesDB.instance?.currentStage is { } next && next != stage)
        {
            stage = next;
            ShowPlayLabel(isRetry: false);
            ShowStage(next);
        }
    }

    private void ShowPlayLabel(bool isRetry)
    {
        playLabel.Text = isRetry ? "Try again" : "Play";
        playLabel.Style = TextStyles.Raised(isRetry ? 92 : 112, Palette.DeepGreen);
    }

    private void ShowStage(Match3StagesDB.Stage stage)
    {
        stageNameLabel.Text = stage.shouldUseStarDialog ? "Get a Star" : $"Level {stage.index + 1}";
        hardBadge.SetActive(stage.difficulty == Difficulty.Hard);
        nightmareBadge.SetActive(stage.difficulty == Difficulty.Nightmare);
        rankedBooster.Init(GiftsDefinitionDB.instance?.buildupBooster.currentBoosterLevel ?? 0);
        ShowGoals(stage);
        ShowBoosters(stage);
        starStyle.SetActive(stage.shouldUseStarDialog);
        boostersStyle.SetActive(!stage.shouldUseStarDialog && usedBoosters.Count > 0);
    }

    private void ShowGoals(Match3StagesDB.Stage stage)
    {
        List<GoalConfig> goals = new StageGoalsConfig(stage).goals;
        goalsPool.Clear();
        goals.ForEach(goal => goalsPool.Next<PreGameDialogGoalsItem>()!.Init(goal));
        goalsPool.HideNotUsed();
        CardGrid.FillRow(goalsPool.parent!.Get<UiBox>()!, goalsPool.UsedObjects, GoalStep, MostHeightOfGoals);
    }

    private void ShowBoosters(Match3StagesDB.Stage stage)
    {
        boostersPool.Clear();
        usedBoosters.Clear();
        foreach (BoosterConfig booster in stage.stages.defaultBoosters)
        {
            if (!stage.forbittenBoosters.Contains(booster.boosterType))
            {
                usedBoosters.Add(boostersPool.Next<PreGameDialogBoosterItem>()!);
                usedBoosters[^1].Init(booster, this, resetSelection: true);
            }
        }

        boostersPool.HideNotUsed();
    }
}
