// The smallest declarations of types that the board names and whose owners come later. Delete yours when you push it.
using System.Numerics;
using Corvella.Engine;
using Corvella.Persistence;

namespace VxMatch3
{
    public sealed class PlayerInput : Component
    {
        public Camera? mainCamera;
        public bool isActive => false;

        /// <summary>Previews what a gesture will do, and says how long the preview must at least be seen.</summary>
        public abstract class AffectorBase
        {
            /// <summary>Seconds for which the preview has run.</summary>
            public float affectorDuration { get; set; }

            /// <summary>The gesture may be committed.</summary>
            public virtual bool canFinish => affectorDuration >= minAffectorDuration;

            /// <summary>A decided swap should go ahead though the finger is still down.</summary>
            public virtual bool wantsToEnd => false;

            public virtual float minAffectorDuration => 0;

            /// <summary>Lifts the preview's own locks while a swap is tested.</summary>
            public virtual void ReleaseLocks() { }

            public virtual void ApplyLocks() { }

            /// <summary>Takes the preview off the board.</summary>
            public virtual void Clear() { }

            public virtual void OnUpdate(AffectorUpdateParams updateParams) { }

            /// <summary>The game has accepted the swap.</summary>
            public virtual void OnBeforeDestroy() { }

            /// <summary>Hands over what the committed move needs of the preview.</summary>
            public virtual void AddToSwitchSlotArguments(ref Match3Game.SwitchSlotsArguments switchSlotsArguments) =>
                switchSlotsArguments.affectorDuration = affectorDuration;
        }

        public record struct AffectorUpdateParams;

        /// <summary>The powerups that a swap brings together.</summary>
        public sealed class MixClass
        {
            private readonly List<Chip> chips = [];

            public int Count => chips.Count;

            public void TryAdd(Chip? chip)
            {
                if (chip is { isPowerup: true })
                {
                    chips.Add(chip);
                }
            }

            public void Clear() => chips.Clear();

            public int CountOfType(ChipType type) => CountOfType(type, type);

            public int CountOfType(ChipType type, ChipType orType)
            {
                int count = 0;
                foreach (Chip chip in chips)
                {
                    count += chip.chipType == type || chip.chipType == orType ? 1 : 0;
                }

                return count;
            }

            public Chip? GetChip(ChipType type)
            {
                foreach (Chip chip in chips)
                {
                    if (chip.chipType == type)
                    {
                        return chip;
                    }
                }

                return null;
            }

            public Chip? GetOtherChip(ChipType type)
            {
                foreach (Chip chip in chips)
                {
                    if (chip.chipType != type)
                    {
                        return chip;
                    }
                }

                return null;
            }
        }

        public void Init(Match3Game game) { }

        public void DoUpdate(float deltaTime) { }

        public sealed class Settings
        {
            public bool disableBombLighting { get; set; }
            public bool disableLightingInAffectors { get; set; }
            public bool useSimpleLineBolts { get; set; }
        }

        public sealed class MoveFromLineAffector
        {
            public sealed class Settings;
        }

        public sealed class ExplosionAffector
        {
            public sealed class Settings;
        }
    }

    public sealed class PlayerInputCrossAffector
    {
        public sealed class Settings;
    }

    public sealed class ShowPotentialMatchAction : BoardAction
    {
        public void Init(InitParams initParams) => Reset();

        public record struct InitParams
        {
            public Match3Game game;
            public bool stayInfiniteTime;
            public LevelDefinition.TutorialMatch? tutorialMatch;
            public PowerupCombines.PowerupCombine? powerupCombine;
            public PowerupActivations.PowerupActivation? powerupActivation;
            public PotentialMatches.CompoundSlotsSet? potentialMatch;
            public int userMoveWhenShow;
            public int movesCountWhenConveyorTookAction;
            public bool dontStopWhenInvalid;
        }

        public sealed class Settings
        {
            public ShowPotentialMatchTimes GetPotentialTimesAction(
                ShowPotentialMatchSetting setting,
                bool hasPowerupCombines,
                Match3Game game
            ) => hasPowerupCombines ? new(1f, 0.5f) : new(2f, 2f);

            public readonly record struct ShowPotentialMatchTimes(
                float idleTimeBeforeShowMatch,
                float boardIdleTimeBeforeShowMatch
            );
        }
    }

    public sealed class ShowTutorialMaskAction : BoardAction
    {
        public bool isBoardSettled;

        public void Init(Parameters parameters) { }

        public record struct Parameters
        {
            public LevelDefinition.TutorialMatch match;
            public Match3Game game;
            public Action? onMiddle;
            public Action onEnd;
        }
    }

    public enum PowerupType
    {
        Hammer = 0,
        PowerHammer = 1,
    }

    public sealed class PowerupsDB
    {
        public sealed class PowerupDefinition
        {
            public PowerupType type;
            public long ownedCount;
            public long usedCount;
        }
    }

    public sealed class PowerupPlacementHandler
    {
        public record struct InitArguments
        {
            public PowerupsDB.PowerupDefinition powerup;
            public Match3Game game;
            public Action<PlacementCompleteArguments> onComplete;
        }

        public record struct PlacementCompleteArguments
        {
            public InitArguments initArguments;
            public bool isSuccess;
            public Slot? targetSlot;
            public readonly bool isCancel => !isSuccess;
        }
    }

    public sealed class WinScreen
    {
        public sealed class InitArguments
        {
            public long baseStageWonCoins;
            public long additionalCoins;
        }
    }

    public sealed class BuyMovesPricesConfig
    {
        public sealed class OfferConfig
        {
            public int movesCount { get; set; }
            public SingleCurrencyPrice price { get; set; } = new();
            public List<PowerupDefinition> powerups { get; set; } = [];

            public sealed class PowerupDefinition
            {
                public ChipType powerupType { get; set; }
                public int count { get; set; }
            }
        }
    }

    public sealed class CameraShaker : Component
    {
        public void ShakeOnce(
            float magnitude,
            float roughness,
            float fadeInTime,
            float fadeOutTime,
            Vector3 posInfluence,
            Vector3 rotInfluence
        ) { }
    }
}

namespace Corvella.Framework
{
    public static class VxUtil
    {
        public static void Shuffle<T>(List<T> list)
        {
            for (int i = 0; i < list.Count; i++)
            {
                int other = Host.Current.Random.Range(0, list.Count);
                (list[i], list[other]) = (list[other], list[i]);
            }
        }
    }

    public static class VxTest
    {
        public static string settingsDBName => "";
        public static int match3ParticlesVariant => 0;

        public static string? stagesDBName => null;
    }

    public sealed class VxSoundSystem
    {
        public static void Play(SFXType soundType) { }

        public static void Play(PlayParameters parameters) { }

        public record struct PlayParameters
        {
            public SFXType soundType;
            public int variationIndex;
            public long frameNumber;
        }

        public enum SFXType
        {
            ButtonPress,
            CancelPress,
            None,
            ButtonFail,
            FlyIn,
            ButtonConfirm,
            Flip,
            PurchaseSuccess,
            GiftPresented,
            GiftOpen,
            ChipSwap,
            ChipTap,
            CollectGoal,
            GoalsComplete,
            FlyRocket,
            CollectGoalStart,
            CreatePowerup,
            BombExplode,
            PlainMatch,
            SeekingMissleTakeOff,
            DiscoBallElectricity,
            DiscoBallExplode,
            CoinCollect,
            CoinCollectStart,
            BreakColorSlate,
            BreakBox,
            FlyCrossRocketAction,
            BreakChain,
            BreakIce,
            GingerbreadManRescue,
            SeekingMissleLand,
            HammerHit,
            PowerHammerHit,
            HammerStart,
            GrowingElementFinish,
            GrowingElementGrowFlower,
            CollectMoreMoves,
            CollectMoreMovesStart,
            RockBreak,
            ChocolateBreak,
            SnowDestroy,
            SnowCreate,
            BunnyOutOfHat,
            WinScreenStart,
            WinScreenReceieveAnimationStart,
            RecieveStar,
            RecieveCoin,
            YouWinAnimation,
        }
    }
}
