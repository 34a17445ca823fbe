// The smallest declarations of board elements that others name, until their owner pushes them: then delete this file.
using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public abstract class BoardComponent
{
    /// <summary>
    /// Virtual with an empty body rather than abstract, so a component with no work per update need
    /// not override it, and callers can update a mixed list without checking types.
    /// </summary>
    public virtual void Update(float deltaTime) { }
}

public sealed class BubblesBoardComponent : BoardComponent
{
    public bool isWaitingForBubblesToBurst => false;

    public void Init(Match3Game game) { }

    public void OnUserMadeMove() { }

    public void CancelSpread() { }
}

public sealed class ConveyorBeltBoardComponent : BoardComponent
{
    public int movesCountWhenTookAction;
    public bool isMoving => false;
    public bool needsToActivateConveyor => false;

    /// <summary>
    /// The view may be null, so a belt can be set up without a visual; code that uses the view has
    /// to check for that.
    /// </summary>
    public void Init(Match3Game game, LevelDefinition.ConveyorBelt belt, ConveyorBeltBehaviour? view) { }

    public bool IsMoveConveyorSuspended() => false;

    public sealed class Settings;
}

public sealed class CarpetSpread
{
    public void Init(Match3Game game, LevelDefinition level) { }

    public bool HasCarpet(IntVector2 position) => false;

    public void AddCarpetFromGame(IntVector2 position) { }

    public bool IsPossibleToAddCarpet(IntVector2 position) => false;

    public void AddToGoalsAtStart(Match3Goals goals) { }
}

public sealed class BurriedElements
{
    public void Init(Match3Game game, LevelDefinition level) { }

    public void Update(float deltaTime) { }

    public void WobbleAll() { }

    public void AddToGoalsAtStart(Match3Goals goals) { }

    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef def) => false;

    public bool ContainsPosition(IntVector2 position) => false;

    public void OnSlateDestroyed(Slot slot, SlotDestroyParams destroyParams) { }
}

public sealed class BurriedElementPiece
{
    public sealed class Settings;
}

public sealed class MonsterElements
{
    public void Init(Match3Game game, LevelDefinition level) { }

    public void AddToGoalsAtStart(Match3Goals goals) { }

    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef def) => false;

    public MonsterElementPieces? GetPieceThatNeedsFeeding(Match3Goals.ChipTypeDef def) => null;

    public sealed class MonsterElementPieces;
}

public sealed class LightSlotComponent : SlotComponent
{
    public sealed class Settings;
}

public sealed class NetMatchOrDestroyNextToLock : SlotComponent
{
    public void Init(InitProperties properties) { }

    /// <summary>
    /// The flags start false, so the suspended ones restrict nothing until set, while
    /// canFallthroughPickup and isAvailableForDiscoBombReplaceBombs must be set to grant something.
    /// Init takes the struct by value, so fill it completely before the call.
    /// </summary>
    public struct InitProperties
    {
        public bool isMoveIntoSlotSuspended;
        public bool isSlotMatchingSuspended;
        public bool isAvailableForDiscoBombSuspended;
        public bool isBlockingBurriedElement;
        public bool isAvailableForDiscoBombReplaceBombs;
        public bool isAttachGrowingElementSuspended;
        public WobbleAnimation.Settings? wobbleSettings;
        public bool isDestroyByMatchingNeighborSuspended;
        public bool canFallthroughPickup;
        public int level;
        public ChipType chipType;
        public int sortingOrder;
        public bool useSound;
        /// <summary>
        /// Starts at 0, which matches no named SFXType member, so assign it whenever useSound is
        /// set to true.
        /// </summary>
        public VxSoundSystem.SFXType soundType;
        /// <summary>
        /// Computed from chipType on each read, so it follows later changes to that field. The
        /// readonly modifier lets it be read through a readonly reference without copying the
        /// struct.
        /// </summary>
        public readonly ChipType displayChipType => chipType;

        public void SetDisplayChipType(ChipType type) { }
    }
}

public sealed class BasketBlocker : SlotComponent
{
    public void Init(InitProperties properties) { }

    /// <summary>
    /// The positional form makes callers give all three values at once, but new InitProperties()
    /// still compiles and yields level 0, sorting order 0 and no fall-through.
    /// </summary>
    public record struct InitProperties(int level, int sortingOrder, bool canFallthroughPickup);

    public sealed class Settings;
}

public sealed class IceBlocker : SlotComponent
{
    public void Init(InitProperties properties) { }

    /// <summary>
    /// The chip may be null, so ice can be described for a slot that holds none.
    /// </summary>
    public record struct InitProperties(int level, int sortingOrder, Chip? chip);
}

public sealed class BubblesPieceBlocker : SlotComponent;

public sealed class EmptyConveyorSpace : SlotComponent;

public sealed class ConveyorBeltPlate : SlotComponent;

public sealed class MovingElement : SlotComponent;

public sealed class MagicHat : SlotComponent
{
    public void Init(MagicHatBehaviour? view) { }

    public sealed class Settings;
}

public sealed class MagicHatBomb : SlotComponent
{
    public void Init(MagicHatBehaviour? view, int itemCount, ChipType chipType) { }
}

public sealed class GrowingElementChip : SlotComponent
{
    public ItemColor itemColor;
}

/// <summary>
/// Not a SlotComponent, so it cannot be added where one is expected; it serves as the scope for its
/// Settings type.
/// </summary>
public sealed class GrowingElementPot
{
    public sealed class Settings;
}

public sealed class WobbleAnimation
{
    public void Init(Settings settings, TransformBehaviour? view) { }

    public void Update(float deltaTime) { }

    public sealed class Settings;
}

public sealed class TeleporterAnimation
{
    public bool isActive;
    /// <summary>
    /// Starts below the board's initial currentTime of 0, so at time 0 the elapsed time since the
    /// last move already reads as 2 rather than 0.
    /// </summary>
    public float lastMoveTime = -2;
    public long lastMoveFrame = -2;
}

public sealed class ComponentMotion(SlotComponent owner, ChipPhysics physics, TeleporterAnimation portal)
{
    public SlotComponent owner = owner;
    public ChipPhysics physics = physics;
    public TeleporterAnimation portal = portal;

    public bool Advance(float deltaTime) => false;

    public void Start(Slot from, Slot to, bool isFromPortal) { }

    /// <summary>
    /// Takes a target and no source, for a component that comes into being at a slot; Start is the
    /// call when there is a slot to leave.
    /// </summary>
    public void StartCreated(Slot to) { }
}

public sealed class WinScreenBoardInAnimation
{
    public float duration { get; set; }
    public Vector3 offset { get; set; }
    /// <summary>
    /// Starts as the zero vector, not one, so an animation that multiplies by it needs a value set
    /// first.
    /// </summary>
    public Vector3 scale { get; set; }
    public Curve? curve { get; set; }
}

public sealed class WinScreenBoardOutAnimation
{
    public float duration { get; set; }
    public Vector3 offset { get; set; }
    public Vector3 scale { get; set; }
    /// <summary>
    /// Named differently from curve on the in-animation, and the two classes share no base type, so
    /// code handling both must treat them separately. Null until assigned.
    /// </summary>
    public Curve? outCurve { get; set; }
}

public sealed class TransformBehaviour : SlotComponentBehavoiour
{
    public Vector3 localPosition;
    public Vector3 slotOffsetPosition;
    public Vector3 slotLocalScale;
    public Vector3 localOffsetPosition;
    public Vector3 showMatchActionLocalScale;
    /// <summary>
    /// Starts at zero in all axes, where an unscaled object would have one, so it needs a value
    /// before it is applied.
    /// </summary>
    public Vector3 localScale;
    public Quaternion localRotationOffset;

    public void SetPartOfGoalActive(bool active) { }

    public void AddChild(TransformBehaviour child) { }
}

public sealed class SolidPieceRenderer : SlotComponentBehavoiour
{
    public void Init(Chip chip) { }

    /// <summary>
    /// For callers that know the type but have no Chip object; the other overload needs a chip.
    /// </summary>
    public void Init(ChipType chipType) { }

    public void ResetVisually() { }
}

public sealed class MultiLayerItemBehaviour : SlotComponentBehavoiour
{
    public void Init(ChipType chipType, int layer) { }

    public bool HasChipType(ChipType chipType) => false;

    public void SetHasEmptyChip(bool hasEmptyChip) { }

    public void SetPattern(Slot slot) { }

    public void SetLayerIndex(int index) { }
}

public sealed class SlotLightBehaviour : SlotComponentBehavoiour
{
    public void Init(Slot slot, bool isPatternShown) { }

    public void InitWithSlotComponent(LightSlotComponent light) { }
}

public sealed class NetBehaviour : SlotComponentBehavoiour;

public sealed class WallBehaviour : Component
{
    public void Init(IntVector2 direction) { }
}

public sealed class SpecialGeneratorBehaviour : Component
{
    public void Init(GeneratorSlotSettings? settings) { }
}

public sealed class JumpRampBehaviour : Component
{
    public void Init(Vector3 position, IntVector2 direction) { }
}

public sealed class PipeBehaviour : Component
{
    public void Init(Slot slot, bool isExit) { }

    public void SetColor(Color color) { }
}

public sealed class ConveyorBeltBehaviour : Component
{
    public void Init(Match3Game game, LevelDefinition.ConveyorBelt belt, int index) { }
}

public sealed class BurriedElementBehaviour : SlotComponentBehavoiour
{
    public void Init(LevelDefinition.BurriedElement element) { }
}

public sealed class GrowingElementBehaviour : SlotComponentBehavoiour
{
    public void Init() { }
}

public sealed class ChipFeatherBehaviour : Component
{
    public void Init(ItemColor itemColor) { }
}

public sealed class MagicHatBehaviour : Component;

public sealed class MonsterElementBehaviour : Component;

public sealed class FlyingSaucerBehaviour : Component;

public sealed class HammerAnimationBehaviour : Component;

public sealed class CarpetSpreadBehaviour : Component;

public sealed class LightingBolt : Component
{
    /// <summary>
    /// Needed because unset positions read as (0, 0), which is also a real board cell. Without this
    /// flag, a bolt from the corner cell could not be told from one whose positions were not given,
    /// so set it together with both positions.
    /// </summary>
    public bool isSlotPositionsSet;
    public IntVector2 startSlotPosition;
    public IntVector2 endSlotPosition;
}

public sealed class Match3Particles : Component
{
    public bool disableParticles;

    /// <summary>
    /// The result may be null, so check it before moving, parenting or removing the returned
    /// object.
    /// </summary>
    public SceneObject? CreateParticles(Vector3 position, PositionType type) => null;

    public SceneObject? CreateParticles(Vector3 position, PositionType type, ChipType chipType, ItemColor color) =>
        null;

    public SceneObject? CreateParticles(Chip chip, PositionType type, ChipType chipType, ItemColor color) => null;

    /// <summary>
    /// OnDestroyChip is 0 and is therefore what an unassigned PositionType means. Values are
    /// explicit with gaps between them; keep existing numbers when adding a member, as stored
    /// values would otherwise change meaning.
    /// </summary>
    public enum PositionType
    {
        OnDestroyChip = 0,
        BoxDestroy = 3,
        BubblesDestroy = 18,
        OnUIGoalCollected = 20,
        GoalComplete = 28,
    }
}

public abstract class TilesSlotsProvider
{
    /// <summary>
    /// Unrelated to the board's Slot class, though inside this class and its subclasses the bare
    /// name Slot means this one. Equality covers both values, so the same position with a different
    /// isOccupied is a different slot.
    /// </summary>
    public readonly record struct Slot(IntVector2 position, bool isOccupied);
}

public sealed class ListSlotsProvider : TilesSlotsProvider
{
    public Match3Game? game;
    /// <summary>
    /// The list object is fixed but its contents are not. It keeps the order of AddSlot calls.
    /// </summary>
    public readonly List<TilesSlotsProvider.Slot> allSlots = [];

    /// <summary>
    /// Adds without looking for duplicates: passing position (1, 1) twice leaves two entries, so
    /// callers that need unique cells must check first.
    /// </summary>
    public void AddSlot(TilesSlotsProvider.Slot slot) => allSlots.Add(slot);
}

public sealed class TilesBorderRenderer : Component
{
    /// <summary>
    /// Starts at 0, so it needs a size before borders or slots are laid out with it.
    /// </summary>
    public float slotSize;

    public void ShowBorderOnLevel(LevelDefinition level) { }

    /// <summary>
    /// Takes the cells from a provider, such as a filled ListSlotsProvider, so a border can be
    /// requested for a shape that has no LevelDefinition.
    /// </summary>
    public void ShowBorderOnLevel(TilesSlotsProvider provider) { }

    public void ShowSlotsOnLevel(LevelDefinition level) { }

    public void ShowSlotsOnLevel(TilesSlotsProvider provider) { }
}

public sealed class BorderTilemapRenderer : Component
{
    public void ShowBorder(TilesSlotsProvider provider) { }
}

public sealed class ChocolateBorderRenderer : Component
{
    public void DisplayChocolate(Match3Game game) { }
}

public sealed class HiddenElementBorderRenderer : Component
{
    public void Render(Match3Game game) { }
}

public sealed class SnowCoverBorderRenderer : Component
{
    public void Render(Match3Game game) { }
}

public sealed class BubbleSlotsBorderRenderer : Component
{
    public void Render(Match3Game game) { }
}

public sealed class SlotsRendererPool;

public sealed class SquareClothRenderer : Component
{
    public void SetClothTexture(ItemColor itemColor) { }

    public void UpdateMaterialSettings() { }

    public void SetBrightness(float brightness) { }
}

public sealed class ClothDemo : Component
{
    public bool directlyFollow;

    public void Init() { }
}
