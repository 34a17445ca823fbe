using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <content>What boards show on the screen around them.</content>
public sealed partial class GameScreen
{
    public (Vector3 Centre, Vector2 Size)? PlayArea => WorldSize(gamePlayAreaContainer);

    public SceneObject? MovesCounter => goalsPanel.movesCountLabel.Object;

    public SceneObject? CoinsCounter => goalsPanel.coinsTransform;

    InputHandler? IGameScreen.inputHandler => inputHandler;

    public SceneObject? GoalWidget(Match3Goals.GoalBase? goal) =>
        goal == null ? goalsPanel.Object : goalsPanel.GetGoal(goal)?.Object;

    public void UpdateMovesCount() => goalsPanel.UpdateMovesCount();

    public void ShowMovesLeft(int moves) => goalsPanel.ShowMoves(moves);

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

    public void SetTutorialMaskActive(bool isActive) => VxUtil.SetActive(tutorialMask, isActive);

    public void ShowTutorialHand(Vector3 from, Vector3 to, TutorialHandController.Settings settings)
    {
        SceneObject space = tutorialHand.Object;
        tutorialHand.Show(
            new TutorialHandController.InitArguments(space.ToLocal(from), space.ToLocal(to), repeat: true, settings)
        );
    }

    public void HideTutorialHand() => tutorialHand.Hide();
}
