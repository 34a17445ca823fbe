using System.Numerics;

namespace VxMatch3;

/// <summary>The carpet on the board. Matches and blasts spread carpet to the cells that they hit.</summary>
public sealed class CarpetSpread
{
    private static readonly Match3Goals.ChipTypeDef Goal = new(ChipType.Carpet, ItemColor.Unknown);

    /// <summary>The number of cells with carpet at the start.</summary>
    public int slotsWithCarpet;
    public SlotData[] slots = [];
    public CarpetSpreadBehaviour? carpetBehaviour;
    public Match3Game game = null!;

    public bool isCarpetPossible => slotsWithCarpet > 0;

    public void Init(Match3Game game, LevelDefinition level)
    {
        this.game = game;
        slots = new SlotData[game.board.size.x * game.board.size.y];
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].position = game.board.PositionFromIndex(i);
        }

        foreach (LevelDefinition.SlotDefinition definition in level.slots)
        {
            if (definition.isPartOfConveyor || game.board.IsOutOfBoard(definition.position))
            {
                continue;
            }

            if (definition.hasCarpet)
            {
                AddCarpetToSlot(definition.position);
            }
            else
            {
                slots[game.board.Index(definition.position)].isCarpetPossible = definition.canBeCarpeted;
            }
        }

        CreateView();
    }

    public bool HasCarpet(IntVector2 position) =>
        game.board.IsInBoard(position) && slots[game.board.Index(position)].hasCarpet;

    public void AddToGoalsAtStart(Match3Goals goals)
    {
        if (!isCarpetPossible)
        {
            return;
        }

        for (int i = 0; i < slots.Length; i++)
        {
            if (slots[i].isCarpetPossible && !slots[i].hasCarpet)
            {
                goals.GetChipTypeCounter(Goal).countAtStart++;
            }
        }
    }

    public bool IsPossibleToAddCarpet(IntVector2 position)
    {
        if (!isCarpetPossible || game.board.IsOutOfBoard(position))
        {
            return false;
        }

        ref SlotData slot = ref slots[game.board.Index(position)];
        return slot.isCarpetPossible && !slot.hasCarpet;
    }

    /// <summary>Lays carpet before the start of the game.</summary>
    public void AddCarpetToSlot(IntVector2 position)
    {
        ref SlotData slot = ref slots[game.board.Index(position)];
        if (!slot.hasCarpet)
        {
            slot.hasCarpet = true;
            slotsWithCarpet++;
        }
    }

    /// <summary>Lays carpet during play, and counts it for the goal.</summary>
    public void AddCarpetFromGame(IntVector2 position)
    {
        ref SlotData slot = ref slots[game.board.Index(position)];
        if (slot.hasCarpet || slot.isCarpetSuspended)
        {
            return;
        }

        slot.hasCarpet = true;
        if (game.goals.GetActiveGoal(Goal) is { } goal)
        {
            game.OnPickupGoal(new GoalCollectParams(goal, destroyParams: null));
        }

        RefreshVisually();
    }

    public void RefreshVisually() => carpetBehaviour?.RefreshCarpet();

    private void CreateView()
    {
        carpetBehaviour = game.CreateCarpetSpread();
        if (carpetBehaviour is null)
        {
            return;
        }

        carpetBehaviour.Object.LocalPosition = Vector3.Zero;
        carpetBehaviour.Object.LocalScale = Vector3.One;
        carpetBehaviour.Object.SetActive(true);
        carpetBehaviour.Init(game, this);
        carpetBehaviour.RefreshCarpet();
    }

    /// <summary>The carpet of one cell.</summary>
    public struct SlotData
    {
        public IntVector2 position;
        public bool hasCarpet;

        /// <summary>Whether the cell can get carpet during play.</summary>
        public bool isCarpetPossible;

        public readonly bool isCarpetSuspended => !isCarpetPossible;
    }
}
