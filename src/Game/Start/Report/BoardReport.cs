using System.Numerics;
using System.Text.Json;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>The board's part of the report: whether it rests, and which swaps can be made, the best first; a tap is a swap with itself.</summary>
internal static class BoardReport
{
    public static void Write(Utf8JsonWriter json, Match3Game game)
    {
        bool isTutorial = game.isTutorialActive && game.board.userMovesCount < game.level.tutorialMatches.Count;

        // The hint of a tutorial keeps the board busy until the player makes the move.
        bool isStill = isTutorial
            ? game is { board.currentMatchesCount: 0, isAnySlotMoving: false }
            : game.isBoardFullySettled;
        bool rests = isStill && game is { isUserInteractionSuspended: false, board.isGameEnded: false };
        json.WriteStartObject("board");
        json.WriteBoolean("rests", rests);
        json.WriteBoolean("isTutorial", isTutorial);
        json.WriteNumber("moves", game.board.userMovesCount);
        json.WriteStartArray("swaps");
        if (rests && isTutorial)
        {
            LevelDefinition.TutorialMatch wanted = game.level.tutorialMatches[game.board.userMovesCount];
            WriteSwap(json, game, wanted.slotToSwipe, wanted.exchangeSlot);
        }
        else if (rests)
        {
            game.aiPlayer.FillPotentialMoves();
            foreach (HeuristicAIPlayer.PotentialMove move in game.aiPlayer.potentialMoves)
            {
                WriteSwap(json, game, move.gesture.from, move.gesture.to);
            }
        }

        json.WriteEndArray();
        json.WriteEndObject();
    }

    private static void WriteSwap(Utf8JsonWriter json, Match3Game game, IntVector2 from, IntVector2 to)
    {
        json.WriteStartObject();
        json.WritePropertyName("from");
        ScreenReport.WritePlace(json, PlaceOf(game, from));
        json.WritePropertyName("to");
        ScreenReport.WritePlace(json, PlaceOf(game, to));
        json.WriteEndObject();
    }

    private static Vector3 PlaceOf(Match3Game game, IntVector2 cell)
    {
        Vector3 world = game.LocalToWorldPosition(game.LocalPositionOfCenter(cell));
        return (game.input?.mainCamera ?? Camera.Main!).WorldToScreen(world);
    }
}
