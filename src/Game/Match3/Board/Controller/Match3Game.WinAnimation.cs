using System.Collections;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

public sealed partial class Match3Game
{
    private const int CoinsPerPowerup = 1;
    private const float DelayBetweenWonPowerups = 0.1f;
    private const float DelayBetweenFiredPowerups = 0.05f;
    private const int PowerupsFiredAtOnce = 5;
    private const float LongestWaitForWellDone = 8;

    /// <summary>A draw of 0 to 4 gives the bomb twice the chance of the others.</summary>
    private static readonly ChipType[] PowerupsForMovesLeft =
    [
        ChipType.HorizontalRocket,
        ChipType.VerticalRocket,
        ChipType.Bomb,
        ChipType.SeekingMissle,
        ChipType.Bomb,
    ];

    /// <summary>The slide or win animation in progress.</summary>
    private IEnumerator? animationEnum;

    /// <summary>Somebody else congratulates the player: the win animation shows no banner, and waits for theirs.</summary>
    public bool isWellDoneShown { get; set; }

    public bool isWellDoneShownDone { get; set; }

    /// <summary>
    /// Turns the moves left into powerups and fires them all for coins. Returns those coins at once, so that the caller can
    /// pay everything before it is shown. A tap skips to the end.
    /// </summary>
    public long StartWinAnimation(long wonCoins, Action onComplete)
    {
        board.isUpdateSuspended = false;
        board.isInteractionSuspended = true;
        Func<bool> isBannerDone = isWellDoneShown ? WatchWellDoneOfOthers() : ShowWellDone(wonCoins);
        ChipType[] wonPowerups = DrawWonPowerups();
        long additionalCoins =
            LoadPowerupsWithCoins() + wonPowerups.Sum(static powerup => CoinsPerChipType(powerup, CoinsPerPowerup));
        animationEnum = DoWinAnimation(isBannerDone, wonPowerups, onComplete);
        StepFrameAnimation();
        return additionalCoins;
    }

    public static int CoinsPerChipType(ChipType chipType, int coinsPerPowerup) =>
        chipType switch
        {
            ChipType.Bomb => 2 * coinsPerPowerup,
            ChipType.DiscoBall => 5 * coinsPerPowerup,
            _ => coinsPerPowerup,
        };

    private IEnumerator DoWinAnimation(Func<bool> isBannerDone, ChipType[] wonPowerups, Action onComplete)
    {
        while (!isBannerDone())
        {
            yield return null;
        }

        bool isOver = false;
        void Finish()
        {
            if (!isOver)
            {
                isOver = true;
                gameScreen?.HideTapToContinue();
                onComplete();
            }
        }

        gameScreen?.ShowTapToContinue(() =>
        {
            animationEnum = null;
            Finish();
        });

        // A small board hasn't room for many moves at once: the rest come when the first have made room.
        int placed = 0;
        int placedBefore;
        do
        {
            placedBefore = placed;
            placed += PlaceWonPowerups(wonPowerups.AsSpan(placed));
            while (FireNextPowerups())
            {
                yield return null;
            }
        } while (placed < wonPowerups.Length && placed > placedBefore);

        Finish();
    }

    /// <summary>Answers with a test of whether the banner has gone.</summary>
    private Func<bool> ShowWellDone(long wonCoins)
    {
        bool isDone = gameScreen == null;
        gameScreen?.ShowWellDone(() => isDone = true);
        gameScreen?.ShowConfetti();
        board.currentCoins = wonCoins;
        gameScreen?.ShowCoins(board.currentCoins);
        return () => isDone;
    }

    /// <summary>A banner that never says that it has gone must not keep the player from the prize.</summary>
    private Func<bool> WatchWellDoneOfOthers()
    {
        double latest = Host.Current.Clock.Time + LongestWaitForWellDone;
        return () => (isWellDoneShownDone && isBoardFullySettled) || Host.Current.Clock.Time > latest;
    }

    /// <summary>Fires some powerups whenever the board has come to rest; false once there are none left.</summary>
    private bool FireNextPowerups()
    {
        if (!isBoardFullySettled)
        {
            return true;
        }

        List<Chip> powerups = PowerupsOnBoard();
        if (powerups.Count == 0)
        {
            return false;
        }

        VxUtil.Shuffle(powerups);
        FirePowerups(powerups);
        return true;
    }

    private List<Chip> PowerupsOnBoard()
    {
        List<Chip> powerups = [];
        foreach (Slot? slot in board.slots)
        {
            if (slot?.chip is { isPowerup: true } chip)
            {
                powerups.Add(chip);
            }
        }

        return powerups;
    }

    private long LoadPowerupsWithCoins()
    {
        long sum = 0;
        foreach (Chip powerup in PowerupsOnBoard())
        {
            powerup.carriesCoins = CoinsPerChipType(powerup.chipType, CoinsPerPowerup);
            sum += powerup.carriesCoins;
        }

        return sum;
    }

    private ChipType[] DrawWonPowerups() =>
        [
            .. Enumerable
                .Range(0, Math.Max(0, movesRemaining))
                .Select(static _ => PowerupsForMovesLeft[Host.Current.Random.Range(0, PowerupsForMovesLeft.Length)]),
        ];

    /// <summary>Answers how many found a cell.</summary>
    private int PlaceWonPowerups(ReadOnlySpan<ChipType> powerups)
    {
        for (int i = 0; i < powerups.Length; i++)
        {
            PlacePowerupAction action = new();
            action.Init(
                new PlacePowerupAction.Parameters
                {
                    game = this,
                    powerup = powerups[i],
                    initialDelay = i * DelayBetweenWonPowerups,
                    addCoins = CoinsPerChipType(powerups[i], CoinsPerPowerup),
                }
            );
            if (!action.hasCell)
            {
                return i;
            }

            board.actionManager.AddAction(action);
        }

        return powerups.Length;
    }

    private static void FirePowerups(List<Chip> powerups)
    {
        int count = Math.Min(PowerupsFiredAtOnce, powerups.Count);
        for (int i = 0; i < count; i++)
        {
            powerups[i].slot?.OnDestroySlot(new SlotDestroyParams { activationDelay = i * DelayBetweenFiredPowerups });
        }
    }
}
