// The smallest declarations of types that the cells name, until their owners push them. Delete yours when you do.
using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

public sealed partial class Match3Game : Component
{
    public LevelDefinition level = new();
    public int movesRemaining;
    public Match3GameParams? initParams;

    /// <summary>
    /// Null has two causes: the position lies outside the board, or the cell is inside it but holds
    /// no slot. Before board.Init runs the size is zero, so lookups give null.
    /// </summary>
    public Slot? GetSlot(IntVector2 position) => board.GetSlot(position);

    public List<Slot> GetAreaOfEffect(ChipType chipType, IntVector2 centre) => [];

    public List<Slot> GetCross(IntVector2 centre, int radius) => [];

    public List<Slot> GetArea(IntVector2 centre, int radius) => [];

    public List<Slot> GetAllPlayingSlots() => [];

    public List<Slot> SlotsInDiscoBallDestroy(ItemColor itemColor, bool replaceWithBombs) => [];

    public ItemColor BestItemColorForDiscoBomb(bool replaceWithBombs) => default;

    public bool TrySwitchSlots(IntVector2 pos1, IntVector2 pos2, bool instant) => false;

    public void TapOnSlot(IntVector2 position, SwapParams? swapParams) { }

    public Match3Board board = new();
    public Match3Goals goals = new();
    public ExtraFallingChips extraFallingChips = new();
    public Match3Settings settings => Match3Settings.instance;
    public bool strictAsPossibleToprevent => false;

    public bool IsPreventAutomatedMachesIfPossible() => false;

    /// <summary>
    /// Draws from Host.Current.Random at call time, as RandomProvider.Range does, so both share
    /// whatever state that generator keeps.
    /// </summary>
    public int RandomRange(int min, int max) => Host.Current.Random.Range(min, max);

    /// <summary>
    /// Grid coordinates turn into local ones through ToVector3 alone; no cell size, board origin or
    /// half-cell shift is added here.
    /// </summary>
    public Vector3 LocalPositionOfCenter(IntVector2 position) => position.ToVector3();

    public void OnUserMadeMove() { }

    public Match3Particles? particles;

    public void Play(VxSoundSystem.SFXType type) { }

    public void Play(VxSoundSystem.PlayParameters parameters) { }

    public void OnPickupGoal(GoalCollectParams parameters) { }


    public Chip CreateChipInSlot(Slot slot, ItemColor itemColor) => throw new NotSupportedException();

    public Chip CreateChipInSlot(Slot slot, ChipType chipType, ItemColor itemColor) =>
        throw new NotSupportedException();

    public Chip CreatePowerupInSlot(Slot slot, ChipType chipType) => throw new NotSupportedException();

    public Chip CreateCharacterInSlot(Slot slot, ChipType chipType, int itemLevel) => throw new NotSupportedException();

    public Chip CreateFallingElement(Slot slot, ChipType chipType) => throw new NotSupportedException();

    public void AddIceToSlot(Slot slot, int iceLevel) => throw new NotSupportedException();
}

/// <summary>
/// Compares by value, and its default means the zero chipType and itemColor, no ice and level 0.
/// Nothing ties hasIce to iceLevel, so whoever fills it must keep the two consistent.
/// </summary>
public readonly record struct ChipCreateParams(ChipType chipType, ItemColor itemColor, bool hasIce, int iceLevel);

public sealed class Match3GameParams
{
    public bool isAIDebug;
}

public class RandomProvider
{
    public int Range(int min, int max) => Host.Current.Random.Range(min, max);
}

public sealed class GameStats
{
    public int noUsefulMovesTurns;
}

/// <summary>
/// Cells live in one flat array, row after row, and lookups rely on slots having size.x * size.y
/// entries. Change size and slots together, as Init does, or positions will map to wrong entries or
/// past the end.
/// </summary>
public sealed class Match3Board
{
    public PotentialMatches potentialMatches = new();
    public PowerupCombines powerupCombines = new();
    public PowerupActivations powerupActivations = new();
    public GameStats gameStats = new();

    /// <summary>
    /// Row-major index: on a board 9 wide, (2, 3) gives 2 + 3 * 9 = 29. The position is not
    /// checked, and (9, 0) gives 9 just as (0, 1) does, so test IsInBoard first when it may lie
    /// outside.
    /// </summary>
    public int Index(IntVector2 position) => position.x + position.y * size.x;

    public IntVector2 size;
    /// <summary>
    /// A null entry is a cell without a slot, so loops over the array have to skip nulls.
    /// </summary>
    public Slot?[] slots = [];
    public int userMovesCount;
    public int generatedChipsCount;
    public float currentTime;
    public long currentFrameIndex;
    public List<ItemColor> availableColors = [];
    public CarpetSpread carpet = new();
    public BurriedElements burriedElements = new();
    public MonsterElements monsterElements = new();

    public ActionManager actionManager = new();
    public BubblesBoardComponent? bubblesBoardComponent;

    /// <summary>
    /// Must run before SetSlot, because the array starts with no entries. A second call drops the
    /// slots placed so far but leaves the move count, chip count, time and frame index as they
    /// were.
    /// </summary>
    public void Init(IntVector2 size)
    {
        this.size = size;
        slots = new Slot?[size.x * size.y];
    }

    public void AddMatch() { }

    /// <summary>
    /// The position must be inside the board. On a board 9 wide, (-1, 1) computes index 8, the cell
    /// (8, 0), so the array's own bounds check does not stand in for IsInBoard.
    /// </summary>
    public void SetSlot(IntVector2 position, Slot slot) => slots[position.x + position.y * size.x] = slot;

    /// <summary>
    /// The range check has to come before the index, since a bad x can yield a valid index in a
    /// neighbouring row. With the check, such a position gives null.
    /// </summary>
    public Slot? GetSlot(IntVector2 position) => IsInBoard(position) ? slots[position.x + position.y * size.x] : null;

    /// <summary>
    /// Upper bounds are exclusive: a 9 by 9 board accepts 0 to 8 on both axes. A zero size lets no
    /// position pass, which keeps GetSlot away from the empty array before Init.
    /// </summary>
    public bool IsInBoard(IntVector2 position) =>
        position.x >= 0 && position.y >= 0 && position.x < size.x && position.y < size.y;

    public ChipCreateParams RandomChip(GeneratorSlotSettings? settings) => default;

    public ChipCreateParams RandomChip(ItemColor colorToIgnore) => default;

    public ItemColor RandomColor(ItemColor colorToIgnore) => default;
}

public sealed class Match3Settings
{
    /// <summary>
    /// Created once, on first use of the class. The reference cannot be replaced but the fields
    /// can, so a change made through Match3Game.settings reaches every holder of this instance.
    /// </summary>
    public static Match3Settings instance { get; } = new();
    public GeneralSettings generalSettings = new();
    public WobbleAnimation.Settings chipWobbleSettings = new();
    public FallSettings gravitySettings = new();
    /// <summary>
    /// Each kind of jump has its own Settings object, so tuning one leaves the others alone unless
    /// the same object is assigned to two fields.
    /// </summary>
    public ChipJumpBehaviour.Settings chipJumpSettings = new();
    public ChipJumpBehaviour.Settings horizontalRocketJumpSettings = new();
    public ChipJumpBehaviour.Settings verticalRocketJumpSettings = new();
    public ChipJumpBehaviour.Settings bombJumpSettings = new();
    public ChipJumpBehaviour.Settings discoBallJumpSettings = new();
    public ChipJumpBehaviour.Settings seekingMissleJumpSettings = new();
}

public sealed class GeneralSettings
{
    public float chipScaleMult = 1;
    public float pickupScaleMult = 1;
    public float bombScaleMult = 1;
    public float trapScaleMult = 0.9f;
    public bool waitIfRocketHitsPowerup;
}

public sealed class FallSettings
{
    public float maxVelocity;
    public FloatRange gravityRange;
    public FloatRange minVelocityRange;
}

/// <summary>
/// Nothing requires min to be below max; with min 10 and max 2, Lerp runs downwards from 10 to 2.
/// </summary>
public readonly record struct FloatRange(float min, float max)
{
    /// <summary>
    /// Clamping t keeps the result between the two ends. With min 2 and max 10, t = 0.25 gives 2 +
    /// 0.25 * 8 = 4, t = 1.5 gives 10 and t = -1 gives 2.
    /// </summary>
    public float Lerp(float t) => min + Math.Clamp(t, 0, 1) * (max - min);
}

public sealed class SwapParams;

public static class CollectPointsAction
{
    public static void OnSlotDestroy(Slot slot, SlotDestroyParams destroyParams) { }

    public static void OnBlockerDestroy(Slot? slot, SlotDestroyParams destroyParams) { }

    public static void OnChipDestroy(Chip chip, SlotDestroyParams destroyParams) { }
}

public sealed class CarpetSpread
{
    public bool HasCarpet(IntVector2 position) => false;

    public void AddCarpetFromGame(IntVector2 position) { }

    public bool IsPossibleToAddCarpet(IntVector2 position) => false;

    public void AddToGoalsAtStart(Match3Goals goals) { }
}

public sealed class BurriedElements
{
    public void AddToGoalsAtStart(Match3Goals goals) { }

    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef def) => false;

    public bool ContainsPosition(IntVector2 position) => false;

    public void OnSlateDestroyed(Slot slot, SlotDestroyParams destroyParams) { }
}

public sealed class MonsterElements
{
    public void AddToGoalsAtStart(Match3Goals goals) { }

    public bool IsCompatibleWithPickupGoal(Slot slot, Match3Goals.ChipTypeDef def) => false;

    public MonsterElementPieces? GetPieceThatNeedsFeeding(Match3Goals.ChipTypeDef def) => null;

    public sealed class MonsterElementPieces;
}

public sealed class LightSlotComponent : SlotComponent;

public sealed class PipeBehaviour : Component;

public sealed class TransformBehaviour : SlotComponentBehavoiour
{
    public Vector3 localPosition;
    public Vector3 slotOffsetPosition;
    public Vector3 slotLocalScale;
    public Vector3 localOffsetPosition;
    public Vector3 showMatchActionLocalScale;
    public Vector3 localScale;
    /// <summary>
    /// Starts with all four components at 0, which is not the identity rotation (0, 0, 0, 1), so
    /// assign it before rotating anything by it.
    /// </summary>
    public Quaternion localRotationOffset;

    public void SetPartOfGoalActive(bool active) { }

    public void AddChild(TransformBehaviour child) { }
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
    public float lastMoveTime = -2;
    /// <summary>
    /// Starts two frames before the board's first index, 0. A test for "moved in this frame or the
    /// one before" at frame 0 looks for 0 or -1, so a new object does not pass as having just
    /// moved.
    /// </summary>
    public long lastMoveFrame = -2;
}

public sealed class ComponentMotion(SlotComponent owner, ChipPhysics physics, TeleporterAnimation portal)
{
    /// <summary>
    /// In this initializer the right-hand name is the constructor parameter; inside methods the
    /// same name means the field. Reassigning the field later therefore takes effect in the
    /// methods, and the parameter is not kept separately.
    /// </summary>
    public SlotComponent owner = owner;
    public ChipPhysics physics = physics;
    public TeleporterAnimation portal = portal;

    public bool Advance(float deltaTime) => false;

    public void Start(Slot from, Slot to, bool isFromPortal) { }

    public void StartCreated(Slot to) { }
}

public sealed class BubblesBoardComponent
{
    public void CancelSpread() { }
}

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

public sealed class SolidPieceRenderer : SlotComponentBehavoiour
{
    public void Init(ChipType chipType) { }
}

public sealed class MultiLayerItemBehaviour : SlotComponentBehavoiour
{
    public void SetLayerIndex(int index) { }
}

public sealed class BurriedElementBehaviour : SlotComponentBehavoiour;

public sealed class Match3Particles
{
    /// <summary>
    /// The numbers are explicit and have gaps, so give a new member its own value; without one it
    /// takes the previous value plus one. No member here is 0, so a default PositionType has no
    /// name.
    /// </summary>
    public enum PositionType
    {
        BoxDestroy = 3,
        BubblesDestroy = 18,
    }

    public void CreateParticles(Vector3 position, PositionType type) { }

    public void CreateParticles(Vector3 position, PositionType type, ChipType chipType, ItemColor itemColor) { }
}

public static class VxSoundSystem
{
    public enum SFXType
    {
        BreakColorSlate = 24,
        GingerbreadManRescue = 29,
        RockBreak = 38,
        SnowDestroy = 40,
    }

    public struct PlayParameters
    {
        /// <summary>
        /// SFXType has no member with value 0, so a default PlayParameters names no sound; set this
        /// before passing the struct to Play.
        /// </summary>
        public SFXType soundType;
        public int variationIndex;
    }
}

public sealed record GoalCollectParams(Match3Goals.GoalBase goal, SlotDestroyParams? destroyParams);

/// <summary>
/// Has no members; it is the common base that lets ActionManager.AddAction accept the different
/// actions.
/// </summary>
public abstract class BoardAction;

public sealed class ActionManager
{
    public void AddAction(BoardAction action) { }
}

public sealed class CollectBurriedElementAction : BoardAction
{
    public void Init(CollectGoalParams p) { }

    /// <summary>
    /// Fields start at their defaults, so the non-nullable game is null until assigned: fill the
    /// struct before calling Init. Init receives a copy, and later edits to the caller's struct do
    /// not reach it.
    /// </summary>
    public record struct CollectGoalParams
    {
        public Match3Goals.GoalBase? goal;
        public Match3Game game;
        public SlotBurriedElement slotBurriedElement;
        public SlotDestroyParams destroyParams;
        public Slot slotToLock;
        public IntVector2 explosionCentre;
    }
}

public sealed class CollectGoalAction : BoardAction
{
    public void Init(CollectGoalParams p) { }

    public record struct CollectGoalParams
    {
        public Match3Goals.GoalBase? goal;
        public MonsterElements.MonsterElementPieces? monsterToFeed;
        public Chip? chip;
        public Match3Game game;
        public Slot? chipSlot;
        public bool isExplosion;
        public IntVector2 explosionCentre;
        public SlotDestroyParams? destroyParams;
        public int collectMoreMovesCount;
    }
}

public sealed class CollectCoinAction : BoardAction
{
    public void Init(Match3Game game, Slot slot, float delay) { }
}

public sealed class DestroyAfterAction : BoardAction
{
    public void Init(InitArguments a) { }

    public record struct InitArguments
    {
        public Match3Game game;
        public SlotDestroyParams destroyParams;
        public Slot slot;
        public Chip chip;
        public float delay;
    }
}

public sealed class DestroyChipAction : BoardAction
{
    public void Init(InitArguments a) { }

    public record struct InitArguments
    {
        public Chip chip;
        public Slot slot;
        public SlotDestroyParams destroyParams;
    }
}

public sealed class DestroyChipActionExplosion : BoardAction
{
    public void Init(Chip chip, Slot slot, IntVector2 bombOriginPostion, SlotDestroyParams destroyParams) { }
}

public sealed class DestroyFromGravityAction : BoardAction
{
    public void Init(Chip chip, Slot slot) { }
}

public sealed class ExplosionAction : BoardAction
{
    public void Init(Match3Game game, ExplosionSettings settings) { }

    public record struct ExplosionSettings
    {
        public Chip bombChip;
        public IntVector2 position;
        public int radius;
        public bool isHavingCarpet;
        public bool isUsingBombAreaOfEffect;
    }
}

public sealed class FlyLineRocketAction : BoardAction
{
    public void Init(Params p) { }

    public record struct Params
    {
        public Chip bombChip;
        public Match3Game game;
        public IntVector2 position;
        public ChipType rocketType;
        public bool prelock;
        public bool canUseScale;
        public bool isHavingCarpet;
        public SwapParams? swapParams;
    }
}

public sealed class DiscoBallDestroyAction : BoardAction
{
    /// <summary>
    /// Also the argument of DiscoBallDestroyInstantAction.Init. As a class it is passed by
    /// reference, so two actions given one object share its fields, unlike the struct arguments of
    /// other actions, which are copied.
    /// </summary>
    public sealed class DiscoParams
    {
        public bool replaceWithBombs;
        public Chip? originBomb;

        public void InitWithItemColor(Slot slot, Match3Game game, ItemColor color, bool replaceWithBombs) { }
    }
}

public sealed class DiscoBallDestroyInstantAction : BoardAction
{
    public void Init(DiscoBallDestroyAction.DiscoParams p) { }
}

public sealed class SeekingMissileAction : BoardAction
{
    public void Init(Parameters p) { }

    /// <summary>
    /// A class, with game and startSlot null after construction, so set both before Init. The two
    /// flags start false and need setting only when wanted.
    /// </summary>
    public sealed class Parameters
    {
        public Match3Game? game;
        public Slot? startSlot;
        public bool doCrossExplosion;
        public bool isHavingCarpet;
    }
}
