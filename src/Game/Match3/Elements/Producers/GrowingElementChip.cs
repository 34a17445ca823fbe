using System.Numerics;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>A flower pot: two hits grow a flower each, the third sends them out to pieces all over the board.</summary>
public sealed class GrowingElementChip : Producer
{
    private const int MaxFlowers = 3;

    private static readonly Match3Goals.ChipTypeDef Goal = new(ChipType.GrowingElementPiece, ItemColor.Unknown);

    public readonly WobbleAnimation wobbleAnimation = new();

    /// <summary>The colour that the flowers turn their pieces into; uncoloured: they take pieces as they are.</summary>
    public ItemColor itemColor = ItemColor.Uncolored;
    public int currentLevel;

    private readonly List<PotentialElementToReceieve> potentialElements = [];
    private readonly List<PotentialElementToReceieve> selectedElements = [];

    public override bool isPreventingOtherChipsToFallIntoSlot => true;

    public bool isGeneratingSpecificColor => itemColor is not (ItemColor.Unknown or ItemColor.Uncolored);

    public GrowingElementBehaviour? elementBehaviour => GetComponentBehaviour<GrowingElementBehaviour>();

    private Match3Game game => lastConnectedSlot!.game;

    public override bool IsCompatibleWithPickupGoal(Match3Goals.ChipTypeDef chipTypeDef) => chipTypeDef.IsEqual(Goal);

    public override void Wobble(WobbleAnimation.Settings? settings)
    {
        if (settings is not null)
        {
            wobbleAnimation.Init(settings, GetComponentBehaviour<TransformBehaviour>());
        }
    }

    public override void OnUpdate(float deltaTime) => wobbleAnimation.Update(deltaTime);

    protected override void Produce(SlotDestroyParams destroyParams) => UpdateLevel(destroyParams);

    public void UpdateLevel(SlotDestroyParams destroyParams)
    {
        int levelBefore = currentLevel++;
        if (levelBefore >= MaxFlowers - 1)
        {
            game.Play(VxSoundSystem.SFXType.GrowingElementFinish);
            CreateFlowers();
            currentLevel = 0;
        }
        else
        {
            game.Play(VxSoundSystem.SFXType.GrowingElementGrowFlower, levelBefore);
        }

        CollectPointsAction.OnBlockerDestroy(lastConnectedSlot!, destroyParams);
        VisualUpdate();
        slot?.Wobble(game.settings.chipWobbleSettings);
    }

    /// <summary>Sends out as many flowers as the board has cells for; each chooses its own cell when it leaves.</summary>
    public void CreateFlowers()
    {
        selectedElements.Clear();
        SelectSome(PotentialElementToAttach());
        SelectSome(PotentialElementToAttachEmptySlots());
        for (int i = 0; i < selectedElements.Count; i++)
        {
            SendFlower(i, selectedElements[i].chip);
        }
    }

    /// <summary>A cell for a flower that is ready to leave: one with a piece, or else an empty one.</summary>
    public Slot? RandomDesiredSlot()
    {
        List<PotentialElementToReceieve> elements = PotentialElementToAttach();
        if (elements.Count == 0)
        {
            elements = PotentialElementToAttachEmptySlots();
        }

        VxUtil.Shuffle(elements);
        return elements.Count > 0 ? elements[0].slot : null;
    }

    public List<PotentialElementToReceieve> PotentialElementToAttach() => FindElements(withChip: true);

    public List<PotentialElementToReceieve> PotentialElementToAttachEmptySlots() => FindElements(withChip: false);

    public void VisualUpdate()
    {
        if (elementBehaviour is not { } view)
        {
            return;
        }

        view.SetLevel(currentLevel);
        if (currentLevel == 0)
        {
            view.StopAllAnimations();
        }
        else
        {
            view.StartAnimationFor(currentLevel - 1);
        }
    }

    private List<PotentialElementToReceieve> FindElements(bool withChip)
    {
        potentialElements.Clear();
        List<Slot> slots = game.board.sortedSlotsUpdateList;
        for (int i = 0; i < slots.Count; i++)
        {
            Chip? chip = slots[i].chip;
            if (chip is not null == withChip && slots[i].CanAttachGrowingElement())
            {
                potentialElements.Add(new PotentialElementToReceieve(slots[i], chip));
            }
        }

        return potentialElements;
    }

    private void SelectSome(List<PotentialElementToReceieve> elements)
    {
        VxUtil.Shuffle(elements);
        for (int i = 0; i < elements.Count && selectedElements.Count < MaxFlowers; i++)
        {
            selectedElements.Add(elements[i]);
        }
    }

    private void SendFlower(int index, Chip? chip)
    {
        ItemColor color = game.board.RandomColor(ItemColor.Unknown);
        if (isGeneratingSpecificColor)
        {
            color = itemColor;
        }
        else if (chip is not null)
        {
            color = chip.itemColor;
        }

        AnimateGrowingElementOnChip action = new();
        action.Init(
            new AnimateGrowingElementOnChip.InitArguments
            {
                game = game,
                itemColor = color,
                forceConvertChip = isGeneratingSpecificColor,
                worldPositionStart = elementBehaviour?.WorldPositionForElement(index) ?? Vector3.Zero,
                growingElement = this,
            }
        );
        game.board.actionManager.AddAction(action);
    }

    /// <summary>A cell that could take a flower, with the piece in it.</summary>
    public readonly record struct PotentialElementToReceieve(Slot slot, Chip? chip);
}
