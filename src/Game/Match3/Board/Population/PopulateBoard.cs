using Corvella.Engine;
using Corvella.Framework;
using RepresentationSlot = VxMatch3.PopulateBoard.BoardRepresentation.RepresentationSlot;

namespace VxMatch3;

/// <summary>
/// Chooses the colours of a board's plain pieces, so that there is no match yet, but some moves can make one.
/// </summary>
public sealed partial class PopulateBoard
{
    /// <summary>The offsets of neighbours that can be recoloured if no colour fits a cell.</summary>
    private static readonly IntVector2[] RecolorOffsets =
    [
        .. IntVector2.upDownLeftRight,
        IntVector2.up * 2,
        IntVector2.down * 2,
        IntVector2.left * 2,
        IntVector2.right * 2,
    ];

    public readonly List<RepresentationSlot> mustEnsureNoMatching = [];

    /// <summary>Cells without a coloured neighbour. On an open board, they form a checkerboard.</summary>
    public readonly List<RepresentationSlot> canHaveAnyColor = [];
    public readonly List<RepresentationSlot> canNotFormMatches = [];
    public readonly MatchingCheck matchingCheck = new();
    public readonly MatchBuilder matchBuilder = new();
    public Params initParams = null!;

    /// <summary>The model of the last run.</summary>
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

        if (potentialMatches.Count > 0)
        {
            return true;
        }

        return BuildMatches();
    }

    public ItemColor RandomColor() => RandomColor(initParams.availableColors);

    private ItemColor RandomColor(List<ItemColor> colors) => colors[Random.Range(0, colors.Count)];

    private void Clear()
    {
        mustEnsureNoMatching.Clear();
        canHaveAnyColor.Clear();
        canNotFormMatches.Clear();
    }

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

    /// <summary>Whether a neighbour has a colour, or gets one before this cell.</summary>
    private bool HasNeighbourWithColor(RepresentationSlot slot)
    {
        foreach (IntVector2 direction in IntVector2.upDownLeftRight)
        {
            RepresentationSlot? neighbour = board.GetSlot(slot.position + direction);
            bool hasColor = neighbour is { canFormColorMatches: true };
            bool getsColorEarlier = neighbour is { isPositionInEmptyNeighbourhoodAtStart: true };
            if (hasColor || getsColorEarlier)
            {
                return true;
            }
        }

        return false;
    }

    /// <summary>
    /// Gives the cells of <see cref="canHaveAnyColor"/> random colours. Returns the moves that would make a match if
    /// their cells had the same colour.
    /// </summary>
    private List<PotentialMatch> ColorFreeSlots()
    {
        List<PotentialMatch> potentialMatches = [];
        foreach (RepresentationSlot slot in canHaveAnyColor)
        {
            slot.SetColor(RandomColor());
            AddPotentialMatches(potentialMatches, slot, direction: IntVector2.right, IntVector2.up, IntVector2.down);
            AddPotentialMatches(potentialMatches, slot, direction: IntVector2.up, IntVector2.left, IntVector2.right);
        }

        return potentialMatches;
    }

    /// <summary>
    /// Looks at three cells in a line. If both ends have one colour, a piece of this colour can complete the line from
    /// either side of the middle. Adds these two moves.
    /// </summary>
    private void AddPotentialMatches(
        List<PotentialMatch> potentialMatches,
        RepresentationSlot slot,
        IntVector2 direction,
        IntVector2 firstSide,
        IntVector2 secondSide
    )
    {
        IntVector2 middle = slot.position + direction;
        RepresentationSlot? otherEnd = board.GetSlot(middle + direction);
        // Walls at the two sides of the middle aren't checked.
        bool canSwapMiddle = BoardRepresentation.IsAvailableForSwap(slot, board.GetSlot(middle));
        if (!canSwapMiddle || !BoardRepresentation.IsInCanHaveAnyColor(otherEnd))
        {
            return;
        }

        TryAdd(board.GetSlot(middle + firstSide));
        TryAdd(board.GetSlot(middle + secondSide));

        void TryAdd(RepresentationSlot? movingIn)
        {
            if (BoardRepresentation.IsInCanHaveAnyColor(movingIn))
            {
                potentialMatches.Add(new PotentialMatch(slot, otherEnd!, movingIn!));
            }
        }
    }

    /// <summary>Makes some moves possible: gives their cells the same colour.</summary>
    private void ColorPotentialMatches(List<PotentialMatch> potentialMatches)
    {
        VxUtil.Shuffle(potentialMatches, Random);
        int count = Math.Min(potentialMatches.Count, initParams.maxPotentialMatches);
        for (int i = 0; i < count; i++)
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
    /// Finds the nearest cell that could have another colour. Its choices are then in <see cref="matchingCheck"/>.
    /// </summary>
    private RepresentationSlot? NeighbourWithChoice(RepresentationSlot slot)
    {
        foreach (IntVector2 offset in RecolorOffsets)
        {
            RepresentationSlot? neighbour = board.GetSlot(slot.position + offset);
            if (neighbour is { needsToBeGenerated: true, isGenerated: true, canFormColorMatches: true })
            {
                matchingCheck.Check(board, neighbour.position, initParams.availableColors);
                // Usually, one is the present colour.
                bool hasOtherColor = matchingCheck.availableColors.Count > 1;
                if (hasOtherColor)
                {
                    return neighbour;
                }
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
    /// Recolours cells of the finished board so that swaps can complete lines. Returns false if no line allows it.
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
            if (accepted.Exists(match.IsSharingSlotWith))
            {
                continue;
            }

            bool isColored = TryColor(match);
            if (!isColored)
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
        bool isFound = matchBuilder.Find(matchingCheck, board, initParams.availableColors);
        if (isFound)
        {
            matchBuilder.FillMatchesIn(found);
        }
    }

    /// <summary>
    /// Gives the cells the first colour that makes no match before the swap. If there is none, restores the old colours
    /// and returns false.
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

            if (IsFreeOfMatches(match, color))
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

    private bool IsFreeOfMatches(MatchBuilder.Match match, ItemColor color)
    {
        List<ItemColor> colors = [color];
        foreach (RepresentationSlot slot in match.slots)
        {
            matchingCheck.Check(board, slot.position, colors);
            bool isMakingMatch = matchingCheck.colorsThatWouldFormAMatch.Contains(color);
            if (isMakingMatch)
            {
                return false;
            }
        }

        return true;
    }
}
