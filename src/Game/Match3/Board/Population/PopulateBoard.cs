using Corvella.Engine;
using Corvella.Framework;
using RepresentationSlot = VxMatch3.PopulateBoard.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

/// <summary>
/// Chooses the colours of a board's plain pieces, so that no match is ready, but some moves can make one.
/// </summary>
public sealed partial class PopulateBoard
{
    /// <summary>Where to look for a neighbour to recolour when no colour fits a cell.</summary>
    private static readonly IntVector2[] RecolorOffsets =
    [
        .. IntVector2.upDownLeftRight,
        IntVector2.up * 2,
        IntVector2.down * 2,
        IntVector2.left * 2,
        IntVector2.right * 2,
    ];

    public readonly List<RepresentationSlot> mustEnsureNoMatching = [];
    public readonly List<RepresentationSlot> canHaveAnyColor = [];
    public readonly List<RepresentationSlot> canNotFormMatches = [];
    public readonly MatchingCheck matchingCheck = new();
    public readonly MatchBuilder matchBuilder = new();
    public Params initParams = null!;

    /// <summary>The model of the last run, from which the colours are read.</summary>
    public BoardRepresentation board = new();

    private RandomProvider Random => initParams.randomProvider;

    public void RandomPopulate(LevelDefinition level, Params initParams)
    {
        BoardRepresentation representation = new();
        representation.Init(level);
        RandomPopulate(representation, initParams);
    }

    /// <summary>Colours the cells of the model. Returns false if it could create no possible move.</summary>
    public bool RandomPopulate(BoardRepresentation board, Params initParams)
    {
        this.board = board;
        this.initParams = initParams;
        Clear();
        Classify();
        foreach (RepresentationSlot slot in canNotFormMatches)
        {
            slot.SetColor(RandomColor());
        }

        List<PotentialMatch> potentialMatches = ColorFreeSlots();
        ColorPotentialMatches(potentialMatches);
        foreach (RepresentationSlot slot in mustEnsureNoMatching)
        {
            ColorWithoutMatching(slot);
        }

        return potentialMatches.Count > 0 || BuildMatches();
    }

    public ItemColor RandomColor() => RandomColor(initParams.availableColors);

    private ItemColor RandomColor(List<ItemColor> colors) => colors[Random.Range(0, colors.Count)];

    private void Clear()
    {
        mustEnsureNoMatching.Clear();
        canHaveAnyColor.Clear();
        canNotFormMatches.Clear();
    }

    /// <summary>
    /// Sorts the cells by how freely they can be coloured. On an open board, the free ones form a checkerboard.
    /// </summary>
    private void Classify()
    {
        foreach (RepresentationSlot slot in board.slots)
        {
            if (!slot.needsToBeGenerated || slot.isOutOfPlayArea)
            {
                continue;
            }

            if (slot.isFormingColorMatchesSuspended)
            {
                canNotFormMatches.Add(slot);
            }
            else if (HasNeighbourWithColor(slot))
            {
                mustEnsureNoMatching.Add(slot);
            }
            else
            {
                slot.isPositionInEmptyNeighbourhoodAtStart = true;
                canHaveAnyColor.Add(slot);
            }
        }
    }

    private bool HasNeighbourWithColor(RepresentationSlot slot)
    {
        foreach (IntVector2 direction in IntVector2.upDownLeftRight)
        {
            if (
                board.GetSlot(slot.position + direction)
                is { canFormColorMatches: true }
                    or { isPositionInEmptyNeighbourhoodAtStart: true }
            )
            {
                return true;
            }
        }

        return false;
    }

    private List<PotentialMatch> ColorFreeSlots()
    {
        List<PotentialMatch> potentialMatches = [];
        foreach (RepresentationSlot slot in canHaveAnyColor)
        {
            slot.SetColor(RandomColor());
            AddPotentialMatches(potentialMatches, slot, IntVector2.right, IntVector2.up, IntVector2.down);
            AddPotentialMatches(potentialMatches, slot, IntVector2.up, IntVector2.left, IntVector2.right);
        }

        return potentialMatches;
    }

    /// <summary>
    /// Adds the moves that fill the gap between two cells of <see cref="canHaveAnyColor"/>, from either side of their
    /// line.
    /// </summary>
    private void AddPotentialMatches(
        List<PotentialMatch> potentialMatches,
        RepresentationSlot slot,
        IntVector2 direction,
        IntVector2 firstSide,
        IntVector2 secondSide
    )
    {
        IntVector2 gap = slot.position + direction;
        RepresentationSlot? farSlot = board.GetSlot(gap + direction);
        if (
            !BoardRepresentation.IsAvailableForSwap(slot, board.GetSlot(gap))
            || !BoardRepresentation.IsInCanHaveAnyColor(farSlot)
        )
        {
            return;
        }

        TryAdd(board.GetSlot(gap + firstSide));
        TryAdd(board.GetSlot(gap + secondSide));

        void TryAdd(RepresentationSlot? movingIn)
        {
            if (BoardRepresentation.IsInCanHaveAnyColor(movingIn))
            {
                potentialMatches.Add(new PotentialMatch(slot, farSlot!, movingIn!));
            }
        }
    }

    private void ColorPotentialMatches(List<PotentialMatch> potentialMatches)
    {
        VxUtil.Shuffle(potentialMatches, Random);
        for (int i = 0; i < Math.Min(potentialMatches.Count, initParams.maxPotentialMatches); i++)
        {
            ItemColor color = RandomColor();
            foreach (RepresentationSlot slot in potentialMatches[i].slotsThatNeedToBeTheSame)
            {
                slot.itemColor = color;
            }
        }
    }

    private void ColorWithoutMatching(RepresentationSlot slot)
    {
        if (TryColorWithoutMatching(slot))
        {
            return;
        }

        if (NeighbourWithChoice(slot) is { } neighbour)
        {
            neighbour.SetColor(RandomColor(matchingCheck.availableColors));
            if (TryColorWithoutMatching(slot))
            {
                return;
            }
        }

        GenerateSlotInMatch(slot);
    }

    private bool TryColorWithoutMatching(RepresentationSlot slot)
    {
        matchingCheck.Check(board, slot.position, initParams.availableColors);
        if (matchingCheck.availableColors.Count == 0)
        {
            return false;
        }

        slot.SetColor(RandomColor(matchingCheck.availableColors));
        return true;
    }

    /// <summary>
    /// The nearest cell that could have another colour; <see cref="matchingCheck"/> then holds the choices.
    /// </summary>
    private RepresentationSlot? NeighbourWithChoice(RepresentationSlot slot)
    {
        foreach (IntVector2 offset in RecolorOffsets)
        {
            if (
                board.GetSlot(slot.position + offset)
                is not { needsToBeGenerated: true, canFormColorMatches: true, isGenerated: true } neighbour
            )
            {
                continue;
            }

            matchingCheck.Check(board, neighbour.position, initParams.availableColors);
            if (matchingCheck.availableColors.Count > 1)
            {
                return neighbour;
            }
        }

        return null;
    }

    /// <summary>Gives the cell any colour. If this makes a match, the next simulation step resolves it.</summary>
    private void GenerateSlotInMatch(RepresentationSlot slot)
    {
        Host.Current.Log.Error("Can't generate slots that are free of matches");
        slot.SetColor(RandomColor());
    }

    /// <summary>
    /// Recolours cells of the finished board so that swaps can complete lines. Returns false if that is possible
    /// nowhere.
    /// </summary>
    private bool BuildMatches()
    {
        List<MatchBuilder.Match> found = FindBuildableMatches();
        if (found.Count == 0)
        {
            return false;
        }

        VxUtil.Shuffle(found, Random);
        List<MatchBuilder.Match> accepted = [];
        foreach (MatchBuilder.Match match in found)
        {
            if (accepted.Exists(match.IsSharingSlotWith) || !TryColor(match))
            {
                continue;
            }

            accepted.Add(match);
            if (accepted.Count >= initParams.maxPotentialMatches)
            {
                break;
            }
        }

        return true;
    }

    private List<MatchBuilder.Match> FindBuildableMatches()
    {
        List<MatchBuilder.Match> found = [];
        for (int y = 0; y < board.size.y; y++)
        {
            for (int x = 0; x < board.size.x - 2; x++)
            {
                FindBuildableMatch(found, new IntVector2(x, y), IntVector2.right);
            }
        }

        for (int x = 0; x < board.size.x; x++)
        {
            for (int y = 0; y < board.size.y - 2; y++)
            {
                FindBuildableMatch(found, new IntVector2(x, y), IntVector2.up);
            }
        }

        return found;
    }

    private void FindBuildableMatch(List<MatchBuilder.Match> found, IntVector2 start, IntVector2 direction)
    {
        matchBuilder.Init(
            board.GetSlot(start),
            board.GetSlot(start + direction),
            board.GetSlot(start + (direction * 2))
        );
        if (matchBuilder.Find(matchingCheck, board, initParams.availableColors))
        {
            matchBuilder.FillMatchesIn(found);
        }
    }

    /// <summary>
    /// Gives the cells the first colour that makes no match before the swap, or restores the old ones and returns
    /// false.
    /// </summary>
    private bool TryColor(MatchBuilder.Match match)
    {
        foreach (RepresentationSlot slot in match.slots)
        {
            slot.cachedColor = slot.itemColor;
        }

        foreach (ItemColor color in match.availableColor)
        {
            foreach (RepresentationSlot slot in match.slots)
            {
                slot.SetColor(color);
            }

            if (IsColorFreeOfMatches(match, color))
            {
                return true;
            }
        }

        foreach (RepresentationSlot slot in match.slots)
        {
            slot.itemColor = slot.cachedColor;
        }

        return false;
    }

    private bool IsColorFreeOfMatches(MatchBuilder.Match match, ItemColor color)
    {
        List<ItemColor> colors = [color];
        foreach (RepresentationSlot slot in match.slots)
        {
            matchingCheck.Check(board, slot.position, colors);
            if (matchingCheck.availableColors.Count == 0)
            {
                return false;
            }
        }

        return true;
    }
}
