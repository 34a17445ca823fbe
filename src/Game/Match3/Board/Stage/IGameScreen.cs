using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>
/// The services that a board needs from its screen. The rules only need the stage and its end; all other members do
/// nothing by default, for boards without views.
/// </summary>
public interface IGameScreen
{
    GameScreen.StageState stageState { get; }

    void Match3GameCallback_OnGameWon(GameCompleteParams completeParams);

    void Match3GameCallback_OnGameOutOfMoves(GameCompleteParams completeParams);

    /// <summary>
    /// Ends a board on which no move is possible any more. The board is lost, without an offer of moves, and costs no
    /// life.
    /// </summary>
    void OnBoardStuck(GameCompleteParams completeParams);

    /// <summary>Called when the board has come to rest after a move.</summary>
    void OnMoveSettled(Match3Game game) { }

    /// <summary>Centre and size, in the world, of the rectangle into which boards are fitted.</summary>
    (Vector3 Centre, Vector2 Size)? PlayArea => null;

    /// <summary>The display of a goal, to which its items fly; without a goal, the whole goals panel.</summary>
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

    /// <summary>
    /// Plays the entrance of the boosters that a win streak has earned. Returns the seconds until they can be placed.
    /// </summary>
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

    /// <summary>The pointers over the board; null if no person plays.</summary>
    InputHandler? inputHandler => null;
}
