// The smallest declarations of board actions that others name, until their owner pushes them: then delete this file.
namespace VxMatch3;

public readonly record struct FloatRange(float min, float max)
{
    public float Lerp(float t) => min + Math.Clamp(t, 0, 1) * (max - min);
}

public abstract class BoardAction
{
    public bool isAlive { get; set; }

    public virtual void Reset() { }

    public virtual void Stop() { }
}

public sealed class ActionManager
{
    public int ActionCount => 0;

    public void AddAction(BoardAction action) { }

    public void OnUpdate(float deltaTime) { }
}

public sealed class SwapParams
{
    public IntVector2 startPosition;
    public IntVector2 swipeToPosition;
    public Match3Game.InputAffectorExport? affectorExport;
}

public readonly record struct GoalCollectParams(Match3Goals.GoalBase? goal, SlotDestroyParams? destroyParams);

public sealed class CollectPointsAction
{
    public static void OnSlotDestroy(Slot slot, SlotDestroyParams destroyParams) { }

    public static void OnBlockerDestroy(Slot? slot, SlotDestroyParams destroyParams) { }

    public static void OnChipDestroy(Chip chip, SlotDestroyParams destroyParams) { }

    public static void OnIslandDestroy(DestroyMatchingIslandAction.InitArguments arguments) { }

    public sealed class Settings;
}

public sealed class DestroyMatchingIslandAction : BoardAction
{
    public void Init(InitArguments arguments) { }

    public struct InitArguments
    {
        public Match3Game game;
        public List<Slot> allSlots;
        public SlotDestroyParams slotDestroyParams;
        public Slot? slotWherePowerupIsCreated;
        public ChipType powerupToCreate;
        public BoltCollection boltCollection;
        public int matchComboIndex;
    }
}

public sealed class DestroyMatchingIslandBlinkAction : BoardAction
{
    public void Init(DestroyMatchingIslandAction.InitArguments arguments) { }

    public sealed class Settings
    {
        public bool useBlink { get; set; }
    }
}

public sealed class CreatePowerupAction : BoardAction
{
    public void AddChip(Chip chip, LightingBolt? bolt) { }

    public void Init(CreateParams createParams) { }

    public struct CreateParams
    {
        public Match3Game game;
        public IntVector2 positionWherePowerupWillBeCreated;
        public ChipType powerupToCreate;
        public int addCoins;
    }

    public sealed class Settings;
}

public sealed class PlacePowerupAction : BoardAction
{
    public void Init(Parameters parameters) { }

    public struct Parameters
    {
        public Match3Game game;
        public ChipType powerup;
        public float initialDelay;
        public int addCoins;
        public Slot? slotWhereToPlacePowerup;
        public bool internalAnimation;
        public Action? onComplete;
    }

    public sealed class Settings
    {
        public float delayBetweenPowerups { get; set; }
    }
}

public sealed class HammerHitAction : BoardAction
{
    public void Init(InitArguments arguments) { }

    public struct InitArguments
    {
        public Match3Game game;
        public PowerupPlacementHandler.PlacementCompleteArguments completeArguments;
    }
}

public sealed class SwapToMatchAction : BoardAction
{
    public void Init(SwapActionProperties properties) { }

    public struct SwapActionProperties
    {
        public Slot slot1;
        public Slot slot2;
        public bool isInstant;
        public List<LightingBolt>? bolts;
        public Match3Game.SwitchSlotsArguments switchSlotsArgument;
    }

    public sealed class PowerupList
    {
        public bool isMixingPowerups => false;
        public bool isActivatingPowerup => false;

        public void Add(Chip? chip) { }
    }

    public sealed class Settings;
}

public sealed class ShowSwapNotPossibleAction : BoardAction
{
    public void Init(SwapChipsParams swapParams) { }

    public struct SwapChipsParams
    {
        public Match3Game game;
        public Slot slot1;
        public IntVector2 positionToMoveSlot1;
        public bool wobble;
    }

    public sealed class Settings;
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

    public sealed class Settings;
}

public sealed class DestroyChipActionGrow : BoardAction
{
    public sealed class Settings;
}

public sealed class DestroyBoxAction : BoardAction
{
    public sealed class Settings;
}

public sealed class DestroyChipActionExplosion : BoardAction
{
    public void Init(Chip chip, Slot slot, IntVector2 bombOriginPostion, SlotDestroyParams destroyParams) { }

    public sealed class Settings;
}

public sealed class DestroyFromGravityAction : BoardAction
{
    public void Init(Chip chip, Slot slot) { }

    public sealed class Settings;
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

    public sealed class Settings;
}

public sealed class CrossExplosionAction : BoardAction
{
    public sealed class Settings;
}

public sealed class FlyRocketPieceAction : BoardAction
{
    public sealed class Settings;
}

public sealed class FlyCrossRocketAction : BoardAction
{
    public sealed class Settings;
}

public sealed class SwapChipsAction : BoardAction
{
    public sealed class Settings;
}

public sealed class DiscoBallDestroyAction : BoardAction
{
    public sealed class DiscoParams
    {
        public bool replaceWithBombs;
        public Chip? originBomb;

        public void InitWithItemColor(Slot slot, Match3Game game, ItemColor color, bool replaceWithBombs) { }
    }

    public sealed class Settings;
}

public sealed class SeekingMissileAction : BoardAction
{
    public void Init(Parameters p) { }

    public sealed class Parameters
    {
        public Match3Game? game;
        public Slot? startSlot;
        public bool doCrossExplosion;
        public bool isHavingCarpet;
    }

    public sealed class Settings;
}

public sealed class ComboSeekingMissileAction : BoardAction
{
    public sealed class Settings;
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

    public sealed class Settings;
}

public sealed class CollectBurriedElementAction : BoardAction
{
    public void Init(CollectGoalParams p) { }

    public record struct CollectGoalParams
    {
        public Match3Goals.GoalBase? goal;
        public Match3Game game;
        public SlotBurriedElement slotBurriedElement;
        public SlotDestroyParams destroyParams;
        public Slot slotToLock;
        public IntVector2 explosionCentre;
    }

    public sealed class Settings;
}

public sealed class AnimateGrowingElementOnChip : BoardAction
{
    public sealed class Settings;
}

public sealed class AnimateCarryPiece : BoardAction
{
    public sealed class Settings;
}

public sealed class RocketPieceBehaviour : Corvella.Engine.Component
{
    public void Init() { }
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

public sealed class DiscoBallDestroyInstantAction : BoardAction
{
    public void Init(DiscoBallDestroyAction.DiscoParams p) { }
}
