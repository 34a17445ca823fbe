using Corvella.Economy;
using Corvella.Engine;
using Corvella.Framework;
using Corvella.Persistence;
using VxMatch3;

namespace Corvella.Screens;

/// <summary>The row that shows a win streak: its tier, and the boosters that it brings.</summary>
public sealed class RankedBoostersContainer : Component
{
    private const int TierPictures = 3;

    private readonly Image tierPicture = new() { KeepsShape = true };
    private readonly SceneObject warning = Words("Uses your own first", 34, Palette.QuietBrown, 44);
    private readonly ComponentPool images = new()
    {
        parent = Ui.Node("Boosters", UiBox.Right(300, 100, left: 26), new Stack { IsRow = true, Alignment = 1 }),
        template = static () => Ui.Node("Booster", UiBox.Middle(96, 96), new Image { KeepsShape = true }),
    };

    /// <summary>820 x 150.</summary>
    public static RankedBoostersContainer Create()
    {
        RankedBoostersContainer row = new();
        Looks
            .Inset(
                UiBox.Middle(820, 150),
                Ui.Node("Tier", UiBox.Left(136, 136, right: 18), row.tierPicture),
                Ui.Node(
                    "Words",
                    UiBox.Left(340, 150, right: 166),
                    new Stack(),
                    Words("Your win streak", 46, Palette.Brown, 56),
                    row.warning
                ),
                row.images.parent!
            )
            .Add(row);
        return row;
    }

    /// <param name="rankLevel">The tier from 1; 0 hides the row.</param>
    /// <param name="warnsOfOwned">Says so if starting would use up boosters of the same kind that the player owns.</param>
    public void Init(int rankLevel, bool warnsOfOwned = false)
    {
        Object.SetActive(rankLevel > 0);
        List<BoosterConfig> boosters =
            GiftsDefinitionDB.instance?.buildupBooster.GetBoosterGiftForLevel(rankLevel)?.boosterConfig ?? [];
        tierPicture.Sprite = Host.Current.Assets.Load<Sprite>($"ui/tier-{Math.Clamp(rankLevel, 1, TierPictures)}");
        warning.SetActive(
            warnsOfOwned
                && boosters.Exists(static booster => PlayerInventory.instance.OwnedCount(booster.boosterType) > 0)
        );
        images.Clear();
        boosters.ForEach(booster => images.Next<Image>()!.Sprite = PowerupPictures.Of(booster.chipType));
        images.HideNotUsed();
    }

    private static SceneObject Words(string text, float size, Color color, float height) =>
        Looks.Text(
            text,
            TextStyles.Body(size) with
            {
                AlignX = 0,
                Color = color,
                Wraps = false,
            },
            UiBox.Middle(340, height)
        );
}
