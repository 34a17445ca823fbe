using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>One goal on the goals panel and in dialogs: the picture of its item, and how many are missing or a tick.</summary>
public sealed class GoalsPanelGoal : Component
{
    /// <summary>From one card to the next.</summary>
    public static readonly Vector2 Step = new(170, 187);

    public static readonly Vector2 FlatStep = new(134, 88);

    private const float MostHeightInDialog = 310;

    /// <summary>A rim of it keeps the number clear of what flies by below.</summary>
    private static readonly Color CardColor = Color.FromHex("#F1DDB4");

    private static readonly CardShape Tall = new(new(152, 170), new(0, 31), 116, new(0, -53), new(140, 60));
    private static readonly CardShape Flat = new(new(130, 84), new(-25, 1), 78, new(32, -13), new(62, 54));

    public required Image genericChipImage { get; init; }
    public required Label collectedCount { get; init; }
    public required SceneObject completeTickMark { get; init; }

    /// <summary>Greets each item that arrives.</summary>
    public required CurrencyItemAnimation pop { get; init; }

    public MultiLevelGoals.Goal goal { get; private set; } = null!;

    /// <summary>Fills a row of a dialog with goals and what is missing of each.</summary>
    public static void ShowAll(List<MultiLevelGoals.Goal> goals, ComponentPool pool)
    {
        pool.Clear();
        foreach (MultiLevelGoals.Goal goal in goals)
        {
            pool.Next<GoalsPanelGoal>()!.Init(goal);
        }

        pool.HideNotUsed();
        CardGrid.FillRow(pool.parent!.Get<UiBox>()!, pool.UsedObjects, Step, MostHeightInDialog);
    }

    /// <summary>Holds the goals of a dialog side by side.</summary>
    public static SceneObject Row(UiBox box) => Ui.Node("Goals", box);

    /// <summary>A card with the item over its number, 152 x 170.</summary>
    public static SceneObject Create()
    {
        Image picture = new() { KeepsShape = true };
        Label count = new("", TextStyles.OnCream(54) with { OutlineWidth = 6, OutlineColor = CardColor });
        SceneObject item = Ui.Node("Item", UiBox.Middle(116, 116, up: 31), picture);
        SceneObject tick = Looks.Icon("ui/tick", UiBox.Middle(60, 60, up: -51));
        return Ui.Node(
            "Goal",
            UiBox.Middle(152, 170),
            new GoalsPanelGoal
            {
                genericChipImage = picture,
                collectedCount = count,
                completeTickMark = tick,
                pop = CurrencyItemAnimation.Pop(item),
            },
            new Image("ui/goal-card"),
            item,
            Looks.Text(count, UiBox.Middle(140, 60, up: -53)),
            tick
        );
    }

    public void Init(MultiLevelGoals.Goal shownGoal)
    {
        goal = shownGoal;
        Sprite? picture = Match3Settings.instance.PictureOfGoal(goal.config.chipType, goal.config.itemColor);
        VxUtil.SetSprite(genericChipImage, picture);
        VxUtil.ChangeText(collectedCount, goal.RemainingCount);
        VxUtil.Hide(completeTickMark);
        VxUtil.Show(collectedCount);
    }

    /// <summary>A flat card has its number beside the item.</summary>
    public void SetFlat(bool isFlat)
    {
        CardShape shape = isFlat ? Flat : Tall;
        Object.Get<UiBox>()!.SizeDelta = shape.Size;
        Object.Get<Image>()!.BorderScale = isFlat ? 0.6f : 1;
        Put(genericChipImage.Object, shape.ItemAt, new Vector2(shape.ItemSize));
        Put(collectedCount.Object, shape.CountAt, shape.CountSize);
        Put(completeTickMark, shape.CountAt + new Vector2(0, 2), new Vector2(shape.CountSize.Y));
    }

    public void UpdateCollectedCount()
    {
        int count = Math.Max(goal.RemainingCount, 0);
        VxUtil.ChangeText(collectedCount, count);
        VxUtil.SetActive(collectedCount, count > 0);
        VxUtil.SetActive(completeTickMark, count == 0);
        pop.Play(0);
    }

    private static void Put(SceneObject part, Vector2 place, Vector2 size)
    {
        UiBox box = part.Get<UiBox>()!;
        (box.AnchoredPosition, box.SizeDelta) = (place, size);
    }

    /// <summary>The size of a card, and where its picture and count stand on it.</summary>
    private sealed record CardShape(Vector2 Size, Vector2 ItemAt, float ItemSize, Vector2 CountAt, Vector2 CountSize);
}
