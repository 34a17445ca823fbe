using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// What a board asks of the screen that it is played on. Only the stage and its end matter to the rules; all else
/// has a harmless default, for boards that nobody watches.
/// </summary>
public interface IGameScreen
{
    GameScreen.StageState stageState { get; }

    void Match3GameCallback_OnGameWon(GameCompleteParams completeParams);

    void Match3GameCallback_OnGameOutOfMoves(GameCompleteParams completeParams);

    /// <summary>No move is left and none can be made: the board ends as lost, without an offer and without costing a life.</summary>
    void OnBoardStuck(GameCompleteParams completeParams);

    /// <summary>All that followed from a move has come to rest, and the next move is not made yet.</summary>
    void OnMoveSettled(Match3Game game) { }

    /// <summary>Centre and size, in the world, of the rectangle into which boards are fitted.</summary>
    (Vector3 Centre, Vector2 Size)? PlayArea => null;

    /// <summary>Where a goal's items fly to; without a goal, the goals panel itself.</summary>
    SceneObject? GoalWidget(Match3Goals.GoalBase? goal) => null;

    SceneObject? MovesCounter => null;

    SceneObject? CoinsCounter => null;

    void UpdateMovesCount() { }

    void UpdateScore() { }

    void ShowCoins(long coins) { }

    void OnGoalCountChanged(Match3Goals.GoalBase goal) { }

    void ShowMovesBanner(string text) { }

    IEnumerator? ShowShuffleBanner() => null;

    IEnumerator? HideShuffleBanner() => null;

    void ShowWellDone(Action onDone) => onDone();

    void ShowConfetti() { }

    void ShowTapToContinue(Action onTapped) { }

    void HideTapToContinue() { }

    /// <summary>Plays the entrance of the build-up boosters; answers how long the boosters wait for it.</summary>
    float ShowRankedBoosters(int giftBoosterLevel) => 0f;

    void RefreshPowerups() { }

    void ReinitPowerups() { }

    void ShowArrowsOnAvailablePowerups() { }

    /// <summary>Lets the player choose the cell for an in-game powerup.</summary>
    void ShowPowerupPlacement(PowerupPlacementHandler.InitArguments arguments) { }

    void ShowBuyPowerup(PowerupsDB.PowerupDefinition powerup, Action<bool> onComplete) { }

    void SetTutorialMaskActive(bool isActive) { }

    /// <summary>Shows the player a way to swipe, or a cell to tap.</summary>
    void ShowTutorialHand(Slot from, Slot to, TutorialHandController.Settings settings) { }

    void HideTutorialHand() { }

    /// <summary>The pointers over the board; without them nobody plays by hand.</summary>
    InputHandler? inputHandler => null;
}
