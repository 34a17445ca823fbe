namespace VxMatch3;

/// <summary>The state of one board during one level: its cells, finders, running actions, counters and flags.</summary>
public sealed partial class Match3Board
{
    public IntVector2 size;

    /// <summary>Row by row from the bottom; none where the level has a hole.</summary>
    public Slot?[] slots = [];

    /// <summary>Every cell, those nearest to the end of their gravity path first.</summary>
    public readonly List<Slot> sortedSlotsUpdateList = [];

    public readonly FindMatches findMatches = new();

    /// <summary>The swap searches with its own finder, so that the frame's result stays untouched.</summary>
    public readonly FindMatches findMatchesOutside = new();

    public readonly PopulateBoard populateBoard = new();
    public readonly PotentialMatches potentialMatches = new();
    public readonly PowerupCombines powerupCombines = new();
    public readonly PowerupActivations powerupActivations = new();

    public readonly List<BoardComponent> boardComponents = [];
    public BubblesBoardComponent? bubblesBoardComponent;
    public readonly BurriedElements burriedElements = new();
    public readonly MonsterElements monsterElements = new();
    public readonly CarpetSpread carpet = new();

    public readonly ActionManager actionManager = new();

    /// <summary>For hints and tutorial masks, which never keep the board busy.</summary>
    public readonly ActionManager nonChangeStateActionMenager = new(isHoldingBoard: false);

    public readonly GameStats gameStats = new();
    public readonly RandomProvider randomProvider = new();
    public readonly List<ItemColor> availableColors = [];
    public LevelDefinition.ChipGenerationSettings generationSettings = new();
    public int generatedChipsCount;

    public int userMovesCount;
    public int additionalMoves;
    public int collectedAdditionalMoves;
    public int userScore;
    public long currentCoins;
    public int lastSettledMove;
    public float lastTimeWhenUserMadeMove;
    public int currentMatchesCount;
    public long currentFrameIndex;
    public float currentTime;
    public float currentDeltaTime;
    public int moveCountWhenConveyorTookAction;
    public int powerupAnimationsInProgress;
    public readonly MatchesInBoard matchesInBoard = new();
    public readonly TimedCounter matchCounter = new();

    public bool isGameEnded;
    public bool isEndConditionReached;
    public bool isInteractionSuspended;
    public bool isBoardSettled;
    public bool isShufflingBoard;
    public bool isPowerupSelectionActive;
    public bool isUpdateSuspended;
    public bool isGameSoundsSuspended;
    public bool isAnyConveyorMoveSuspended;
    public bool hasMoreMoves;

    public int totalAdditionalMoves => additionalMoves + collectedAdditionalMoves;
    public int currentMoveMatches => matchesInBoard.matchesCount;
    public bool isInteractionSuspendedBecausePowerupAnimation => powerupAnimationsInProgress > 0;

    public void Init(IntVector2 boardSize)
    {
        size = boardSize;
        slots = new Slot?[boardSize.x * boardSize.y];
        findMatches.Init(this);
        findMatchesOutside.Init(this);
    }

    public void Add(BoardComponent component) => boardComponents.Add(component);

    public void AddMatch() => matchesInBoard.AddMatch(userMovesCount);

    public void ResetMatchesInBoard() => matchesInBoard.Reset(userMovesCount);

    public int Index(IntVector2 position) => position.x + position.y * size.x;

    public IntVector2 PositionFromIndex(int index) => new(index % size.x, index / size.x);

    public void SetSlot(IntVector2 position, Slot? slot) => slots[Index(position)] = slot;

    public Slot? GetSlot(IntVector2 position) => IsOutOfBoard(position) ? null : slots[Index(position)];

    public bool IsOutOfBoard(IntVector2 position) =>
        (uint)position.x >= (uint)size.x || (uint)position.y >= (uint)size.y;

    public bool IsInBoard(IntVector2 position) => !IsOutOfBoard(position);

    public int DistanceOutsideBoard(IntVector2 position) =>
        Math.Max(Overshoot(position.x, size.x), Overshoot(position.y, size.y));

    private static int Overshoot(int coordinate, int length)
    {
        if (coordinate >= length)
        {
            return coordinate - length + 1;
        }

        return coordinate < 0 ? -coordinate : 0;
    }
}
