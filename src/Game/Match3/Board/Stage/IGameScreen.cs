using System.Collections;
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The services that a board needs from its screen. Members with a default are optional.</summary>
public interface IGameScreen
{
    GameScreen.StageState stageState { get; }

    void Match3GameCallback_OnGameWon(GameCompleteParams completeParams);

    void Match3GameCallback_OnGameOutOfMoves(GameCompleteParams completeParams);

    /// <summary>
    /// Called when no possible move is left. The board is lost without an offer of moves, and costs no life.
    /// </summary>
    void OnBoardStuck(GameCompleteParams completeParams);

    /// <summary>Called when the board has come to rest after a move.</summary>
    void OnMoveSettled(Match3Game game) { }

    /// <summary>The rectangle that boards are fitted into, in world coordinates.</summary>
    (Vector3 Centre, Vector2 Size)? PlayArea => null;

    /// <summary>The widget that the items of a goal fly to; for null, the whole goals panel.</summary>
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
    /// Shows the boosters that a win streak has earned. Returns the seconds until they can be placed.
    /// </summary>
    float ShowRankedBoosters(int giftBoosterLevel) => 0f;

    void RefreshPowerups() { }

    void ReinitPowerups() { }

    void ShowArrowsOnAvailablePowerups() { }

    /// <summary>Asks the player for the cell in which to use a powerup.</summary>
    void ShowPowerupPlacement(PowerupPlacementHandler.InitArguments arguments) { }

    void ShowBuyPowerup(PowerupsDB.PowerupDefinition powerup, Action<bool> onComplete) { }

    void SetTutorialMaskActive(bool isActive) { }

    /// <summary>Shows the player a swipe, or a tap if both cells are the same.</summary>
    void ShowTutorialHand(Slot from, Slot to, TutorialHandController.Settings settings) { }

    void HideTutorialHand() { }

    /// <summary>Receives clicks and swipes on the board; null if no person plays.</summary>
    InputHandler? inputHandler => null;
}
