using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <content>The methods by which a board changes the screen around it.</content>
public sealed partial class GameScreen
{
    private (Slot From, Slot To, TutorialHandController.Settings Settings)? shownMove;

    public (Vector3 Centre, Vector2 Size)? PlayArea => WorldSize(gamePlayAreaContainer);

    public SceneObject? MovesCounter => goalsPanel.movesCountLabel.Object;

    public SceneObject? CoinsCounter => goalsPanel.coinsTransform;

    InputHandler? IGameScreen.inputHandler => inputHandler;

    public SceneObject? GoalWidget(Match3Goals.GoalBase? goal) =>
        goal == null ? goalsPanel.goalsPool.parent : goalsPanel.GetGoal(goal)?.genericChipImage.Object;

    public void UpdateMovesCount() => goalsPanel.UpdateMovesCount();

    public void UpdateScore() => goalsPanel.UpdateScore();

    public void ShowCoins(long coins)
    {
        goalsPanel.ShowCoins();
        goalsPanel.SetCoinsCount(coins);
    }

    public void OnGoalCountChanged(Match3Goals.GoalBase goal) => goalsPanel.GetGoal(goal)?.UpdateCollectedCount();

    public void ShowMovesBanner(string text) => movesContainer.Show(text);

    public IEnumerator ShowShuffleBanner() => shuffleContainer.DoShow();

    public IEnumerator HideShuffleBanner() => shuffleContainer.DoHide();

    public void ShowWellDone(Action onDone)
    {
        NavigationManager.instance?.SoftenChange();
        VxUtil.Hide(powerupsPanel);
        wellDoneContainer.Show(new WellDoneContainer.InitArguments { onComplete = onDone });
    }

    public float ShowRankedBoosters(int giftBoosterLevel)
    {
        rankedBoostersStartAnimation.Show(giftBoosterLevel);
        return rankedBoostersStartAnimation.boosterDelay;
    }

    public void ShowTapToContinue(Action onTapped) => tapToContinueContainer.Show(onTapped);

    public void HideTapToContinue() => tapToContinueContainer.Hide();

    public void RefreshPowerups() => powerupsPanel.Refresh();

    public void ReinitPowerups() => powerupsPanel.ReinitPowerups();

    public void ShowArrowsOnAvailablePowerups() => powerupsPanel.ShowArrowsOnAvailablePowerups();

    public void Callback_ShowActivatePowerup(PowerupsPanelPowerup button)
    {
        if (stageState.currentGameProgress is { isDone: false } board)
        {
            board.game.Callback_ShowActivatePowerup(button.powerup!);
        }
    }

    public void ShowPowerupPlacement(PowerupPlacementHandler.InitArguments arguments) =>
        powerupPlacement.Show(arguments);

    public void ShowBuyPowerup(PowerupsDB.PowerupDefinition powerup, Action<bool> onComplete) =>
        BuyPowerupDialog.Show(powerup, onComplete);

    /// <summary>Darkens the screen during a tutorial, except for the goals.</summary>
    public void SetTutorialMaskActive(bool isActive)
    {
        if (tutorialMask.ActiveSelf && !isActive)
        {
            NavigationManager.instance?.SoftenChange();
        }

        VxUtil.SetActive(tutorialMask, isActive);
        goalsPanel.goalsLight.Enabled = isActive;
    }

    public void ShowTutorialHand(Slot from, Slot to, TutorialHandController.Settings settings)
    {
        shownMove = (from, to, settings);
        PointWithHand();
    }

    public void HideTutorialHand()
    {
        shownMove = null;
        tutorialHand.Hide();
    }

    private void PointWithHand()
    {
        if (shownMove is { } move && move.From.game.IsAlive())
        {
            tutorialHand.Show(
                new TutorialHandController.InitArguments(
                    PositionOf(move.From),
                    PositionOf(move.To),
                    repeat: true,
                    move.Settings
                )
            );
        }

        Vector3 PositionOf(Slot cell) =>
            tutorialHand.Object.ToLocal(cell.game.LocalToWorldPosition(cell.localPositionOfCenter));
    }
}
