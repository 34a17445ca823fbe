using System.Collections;
using System.Numerics;

namespace VxMatch3;

/// <summary>One flower of a pot: it grows, flies to a cell and is carried by the piece there from then on.</summary>
public sealed class AnimateGrowingElementOnChip : PieceFlightAction
{
    private InitArguments initArguments;
    private Lock slotLock = null!;

    protected override FlightSettings flight => game.settings.animateGrowingElementOnChipSettings;

    private Match3Game game => initArguments.game;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        slotLock = lockContainer.NewLock();
        slotLock.SuspendAll();
        slotLock.LockSlot(initArguments.destinationSlot);
    }

    /// <summary>The picture of a flower on its way, or none on a board without pictures.</summary>
    public static TransformBehaviour? CreateGrowingElementPieceBehaviour(Match3Game game)
    {
        TransformBehaviour? view = game.CreateGrowingElementPieceBehaviour();
        if (view is not null)
        {
            view.Object.SetActive(true);
            view.SetSortingLayer(game.settings.animateGrowingElementOnChipSettings.sortingLayer);
            view.SetAlpha(1);
        }

        return view;
    }

    protected override IEnumerator Animate()
    {
        TransformBehaviour? view = CreateGrowingElementPieceBehaviour(game);
        if (view is not null)
        {
            view.localPosition = game.WorldToBoardPosition(initArguments.worldPositionStart);
        }

        yield return ScalePart(view);
        Slot? destination = initArguments.destinationSlot ?? initArguments.growingElement?.RandomDesiredSlot();
        if (destination is null)
        {
            view?.ForceRemoveFromGame();
            slotLock.UnlockAll();
            isAlive = false;
            yield break;
        }

        slotLock.LockSlot(destination);
        yield return TravelPart(view, destination);
        slotLock.UnlockAll();
        Attach(view, destination);
        isAlive = false;
    }

    private void Attach(TransformBehaviour? view, Slot destination)
    {
        Chip? chip = initArguments.chipToConnectTo;
        if (chip is null || chip.slot != destination || initArguments.forceConvertChip)
        {
            destination.chip?.RemoveFromGame();
            chip = game.CreateChipInSlot(destination, initArguments.itemColor);
        }

        chip.AttachGrowingElement(view);
    }

    /// <summary>The flower that flies, and the piece that it will grow on.</summary>
    public struct InitArguments
    {
        public Match3Game game;

        /// <summary>Colour of the piece that is made to carry the flower.</summary>
        public ItemColor itemColor;
        public Vector3 worldPositionStart;

        /// <summary>A piece to attach to as it stands.</summary>
        public Chip? chipToConnectTo;

        /// <summary>The target; without one it is chosen when the flower has grown.</summary>
        public Slot? destinationSlot;

        /// <summary>Always replaces the target's piece by a new one.</summary>
        public bool forceConvertChip;

        /// <summary>The pot that sends the flower.</summary>
        public GrowingElementChip? growingElement;
    }

    /// <summary>How a flower flies to its piece.</summary>
    public sealed class Settings : FlightSettings;
}
