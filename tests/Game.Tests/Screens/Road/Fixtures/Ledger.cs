using Corvella.Cars;
using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using Corvella.Rooms;
using Corvella.Screens;
using VxMatch3;
using GiftType = Corvella.Screens.GiftBoxScreen.GiftType;

namespace Corvella.Game.Tests.Screens;

/// <summary>
/// Keeps its own account of coins, lives, boosters and hammers from what is seen to happen, and holds the player's record
/// against it after every step. Coins go only at the price on a button that was in full sight when it was pressed;
/// stars go when an item or a part comes, and only then.
/// </summary>
internal sealed class Ledger
{
    private const string Coins = "coins";
    private const string Lives = "lives";
    private const int StepsToSee = 12;

    private readonly Dictionary<string, long> expected;
    private readonly Action<string> count;
    private readonly List<string> takenAtStart = [];
    private readonly List<Place> places = [.. RoomsDB.instance.rooms, .. CarsDB.instance.carsList];
    private readonly HashSet<Place> passed = [];
    private (long Stars, int Things) bought;
    private GameScreen.StageState? stage;
    private PriceButton? shownButton;
    private int stepsShown;
    private long? pressedPrice;
    private int giftsGivenUpTo;
    private int daysGiven;
    private (int Hammers, int PowerHammers) used;
    private long lastWin;

    public Ledger(Action<string> count)
    {
        this.count = count;
        expected = Owned().ToDictionary();
        Notices.Listen<Analytics.StageStartedEvent>(started => OnStarted(started.stageState!));
        Notices.Listen<Analytics.StageCompletedEvent>(_ => OnWon());
        Notices.Listen<Analytics.StageFailedEvent>(_ => OnLost());
        Notices.Listen<Analytics.MovesBoughtEvent>(_ => Pay("moves"));
        Notices.Listen<Analytics.LivesRefillBoughtEvent>(_ => OnRefill());
    }

    private static EnergyManager Energy => EnergyManager.instance;

    /// <param name="target">What a press begins on; null when it is over.</param>
    public void OnPress(PointerTarget? target) =>
        pressedPrice =
            target is not null && target.Object == shownButton?.Object && stepsShown >= StepsToSee
                ? NumberOn(target.Object)
                : null;

    public void CheckStep()
    {
        EnterGifts();
        EnterPlaces();
        EnterHammers();
        EnterUnplayedLevel();
        EnterCoinsOfWin();
        foreach ((string what, long owned) in Owned())
        {
            Require(owned == expected[what], $"{owned} {what} where {expected[what]} were earned");
        }

        PriceButton? shown = NavigationManager.instance!.Object.GetInChildren<PriceButton>();
        stepsShown =
            shown is not null && shown == shownButton && CanvasGroup.AlphaAt(shown.Object) >= 1 ? stepsShown + 1 : 0;
        shownButton = shown;
    }

    /// <summary>Time brings lives and never takes any.</summary>
    public void CheckClockJump(TimeSpan jump)
    {
        long before = expected[Lives];
        double gained = Math.Max(0, jump.TotalSeconds / Energy.secPerCoin);
        long Capped(double lives) => Math.Max(before, Math.Min((long)lives, EnergyControlConfig.instance.totalCoin));
        int now = Energy.ownedPlayCoins;
        Require(
            now >= Capped(before + Math.Floor(gained)) && now <= Capped(before + Math.Ceiling(gained)),
            $"{now} lives of {before} after {jump}"
        );
        expected[Lives] = now;
        count(jump > TimeSpan.Zero ? "clock forward" : "clock back");
    }

    public static IEnumerable<(string, long)> Owned()
    {
        yield return (Coins, VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins));
        yield return (Lives, Energy.ownedPlayCoins);
        foreach (BoosterType booster in Enum.GetValues<BoosterType>())
        {
            yield return (booster.ToString(), PlayerInventory.instance.OwnedCount(booster));
        }

        foreach (PowerupType hammer in Enum.GetValues<PowerupType>())
        {
            yield return (hammer.ToString(), PlayerInventory.instance.OwnedCount(hammer));
        }
    }

    private static long NumberOn(SceneObject part) =>
        part.GetAllInChildren<Label>()
            .Select(static label => long.TryParse(label.Text, out long number) ? number : 0)
            .Max();

    private static void Require(bool isSo, string otherwise)
    {
        if (!isSo)
        {
            throw new InvalidOperationException($"On {NavigationManager.instance!.CurrentScreen}: {otherwise}.");
        }
    }

    private void Pay(string goods)
    {
        Require(pressedPrice <= expected[Coins], $"{goods} bought without a price seen and pressed that can be paid");
        expected[Coins] -= pressedPrice!.Value;
        pressedPrice = null;
        count($"bought {goods}");
    }

    private void OnRefill()
    {
        Pay("lives");
        expected[Lives] = EnergyControlConfig.instance.totalCoin;
    }

    private void OnStarted(GameScreen.StageState started)
    {
        (stage, used) = (started, default);
        takenAtStart.Clear();
        IEnumerable<string> boosters = started
            .gameProgressList[0]
            .game.initParams!.boughtBoosters.Select(static booster => $"{booster.boosterType}");
        foreach (string what in Energy.isFreeEnergy ? boosters : boosters.Append(Lives))
        {
            Require(what != Lives || expected[Lives] > 0, "a level began without a life");
            if (expected[what] > 0)
            {
                expected[what]--;
                takenAtStart.Add(what);
            }
        }
    }

    private void OnWon()
    {
        EnterHammers();
        expected[Lives] += takenAtStart.Contains(Lives) && !Energy.isFreeEnergy ? 1 : 0;
        (stage, lastWin) = (null, -1);
        count("won");
    }

    private void OnLost()
    {
        EnterHammers();
        bool isRefunded = stage!.currentGameProgress!.completeParams!.isStuck && takenAtStart.Contains(Lives);
        expected[Lives] += isRefunded && !Energy.isFreeEnergy ? 1 : 0;
        stage = null;
        count("lost");
    }

    /// <summary>The bonus is the board's secret until the win screen tells it; then it must be what was paid.</summary>
    private void EnterCoinsOfWin()
    {
        if (lastWin < 0)
        {
            lastWin = VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.coins) - expected[Coins];
            expected[Coins] += lastWin;
            Require(lastWin >= 50, $"a win paid {lastWin} coins");
        }

        if (WinScreen.instance!.Object.GetInChildren<WinScreenCoins>() is { } shown)
        {
            string told = shown.counter.GetInChildren<Label>()!.Text;
            Require(told == $"{lastWin}", $"the win screen says {told} where {lastWin} were paid");
        }
    }

    private void EnterUnplayedLevel()
    {
        if (stage is not null && NavigationManager.instance!.CurrentScreen!.Get<StageRoad>() is not null)
        {
            takenAtStart.ForEach(what => expected[what] += what == Lives && Energy.isFreeEnergy ? 0 : 1);
            stage = null;
            count("left unplayed");
        }
    }

    private void EnterHammers()
    {
        if (stage is null)
        {
            return;
        }

        expected[nameof(PowerupType.Hammer)] -= stage.hammersUsed - used.Hammers;
        expected[nameof(PowerupType.PowerHammer)] -= stage.powerHammersUsed - used.PowerHammers;
        used = (stage.hammersUsed, stage.powerHammersUsed);
        foreach (PowerupsDB.PowerupDefinition hammer in PowerupsDB.instance!.powerups)
        {
            if (hammer.ownedCount > expected[$"{hammer.type}"])
            {
                Pay("hammers");
                expected[$"{hammer.type}"] += hammer.buyQuanitty;
            }
        }
    }

    private void EnterGifts()
    {
        GiftsDefinitionDB gifts = GiftsDefinitionDB.instance!;
        if (gifts.dailyGifts.currentGiftIndex > daysGiven)
        {
            Enter(gifts.dailyGifts.gifts[Math.Min(daysGiven++, gifts.dailyGifts.gifts.Count - 1)].gifts);
            count("daily gift");
        }

        if (gifts.lastStageWhenGivenGift == giftsGivenUpTo)
        {
            return;
        }

        giftsGivenUpTo = gifts.lastStageWhenGivenGift;
        Require(giftsGivenUpTo <= Match3StagesDB.instance!.passedStages, "a gift was given early");
        count("gift");
        Enter(gifts.GiftsTillStage(giftsGivenUpTo)[^1].gifts);
    }

    private void EnterPlaces()
    {
        long stars = VxPlayerSettings.instance.walletManager.CurrencyCount(CurrencyType.diamonds);
        int things = places.Sum(static place => place.roomAccessor.visualObjects.Count(static item => item.isOwned));
        bool isPaid = stars < bought.Stars;
        Require(things == bought.Things + (isPaid ? 1 : 0), $"{(stars, things)} stars and things after {bought}");
        bought = (stars, things);
        if (isPaid)
        {
            count(WorkshopReport.Now is null ? "bought an item" : "bought a part");
        }

        foreach (Place place in places.Where(place => place.isPassed && passed.Add(place)))
        {
            count($"finished {place.name}");
            Enter(place.giftDefinition);
        }
    }

    private void Enter(GiftBoxScreen.GiftsDefinition box)
    {
        foreach (GiftBoxScreen.Gift gift in box.gifts)
        {
            // Free hours and stars aren't counted here.
            string? what = gift.giftType switch
            {
                GiftType.Coins => Coins,
                GiftType.Booster => $"{gift.boosterType}",
                GiftType.Powerup => $"{gift.powerupType}",
                _ => null,
            };
            if (what is not null)
            {
                expected[what] += gift.amount;
            }
        }
    }
}
