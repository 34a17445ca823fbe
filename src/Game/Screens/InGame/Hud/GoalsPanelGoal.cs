using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>One goal on the goals panel and in dialogs: the picture of its item, and how many are missing or a tick.</summary>
public sealed class GoalsPanelGoal : Component
{
    public required Image genericChipImage { get; init; }
    public required Label collectedCount { get; init; }
    public required SceneObject completeTickMark { get; init; }

    /// <summary>Greets each item that arrives.</summary>
    public required CurrencyItemAnimation pop { get; init; }

    public MultiLevelGoals.Goal goal { get; private set; } = null!;

    /// <summary>Fills a row with goals and what is missing of each.</summary>
    public static void ShowAll(List<MultiLevelGoals.Goal> goals, ComponentPool pool)
    {
        pool.Clear();
        foreach (MultiLevelGoals.Goal goal in goals)
        {
            pool.Next<GoalsPanelGoal>()!.Init(goal);
        }

        pool.HideNotUsed();
    }

    /// <summary>Holds the goals of a dialog side by side.</summary>
    public static SceneObject Row(UiBox box) => Ui.Node("Goals", box, new Stack { IsRow = true, Spacing = 24 });

    /// <summary>A card with the item over its number, 152 x 170.</summary>
    public static SceneObject Create()
    {
        Image picture = new() { KeepsShape = true };
        Label count = new("", TextStyles.OnCream(54));
        SceneObject item = Ui.Node("Item", UiBox.Middle(116, 116, up: 31), picture);
        SceneObject tick = Looks.Icon("ui/tick", UiBox.Bottom(60, 60, up: 4));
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
            // Above what flies in, so that the number can be read while it changes.
            Ui.Node(
                "Count",
                UiBox.Fill(),
                new Overlay { Layers = 2 },
                Looks.Text(count, UiBox.Bottom(140, 60, up: 2)),
                tick
            )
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

    public void UpdateCollectedCount()
    {
        int count = Math.Max(goal.RemainingCount, 0);
        VxUtil.ChangeText(collectedCount, count);
        VxUtil.SetActive(collectedCount, count > 0);
        VxUtil.SetActive(completeTickMark, count == 0);
        pop.Play(0);
    }
}
