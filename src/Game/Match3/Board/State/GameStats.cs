namespace VxMatch3;

/// <summary>
/// Counts what happened on one board, for level designers. The seed and the moves make a recorded game.
/// </summary>
public sealed class GameStats
{
    public readonly List<Move> moves = [];
    public int initialSeed;
    public int goalsFromPowerups;
    public int goalsFromUserMatches;

    /// <summary>"Inertion" stands for cascades: matches that form without a further move.</summary>
    public int goalsFromInertion;
    public int matchesFromUser;
    public int matchesFromInertion;
    public int powerupsCreatedFromUser;
    public int powerupsCreatedFromInertion;
    public int powerupsUsedBySwipe;
    public int powerupsMixed;
    public int powerupsUsedByTap;

    /// <summary>The number of times that the automatic player found no useful move.</summary>
    public int noUsefulMovesTurns;

    /// <summary>The effect of a move.</summary>
    public enum MoveType
    {
        Unknown = 0,
        Match = 1,
        PowerupActivation = 2,
        PowerupMix = 3,
        PowerupTap = 4,
    }

    /// <summary>One move of the player. For a tap, both positions are the same.</summary>
    public record struct Move(
        IntVector2 fromPosition,
        IntVector2 toPosition,
        MoveType moveType,
        long frameWhenActivated
    );
}
