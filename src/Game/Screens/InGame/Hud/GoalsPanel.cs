using Corvella.Engine;
using Corvella.Framework;
using Corvella.Screens;

namespace VxMatch3;

/// <summary>The head of the game screen: what is still to be collected, the moves left and the score, or coins after a win.</summary>
public sealed class GoalsPanel : Component
{
    private readonly List<GoalsPanelGoal> uiGoalsList = [];
    private readonly VisibilityHelper visibilityHelper = new();
    private GameScreen.StageState stageState = new();
    private int currentDisplayedScore;
    private int desiredScore;
    private float scoreTime;

    public required List<SceneObject> widgetsToHide { get; init; }
    public required VisualStyleSet goalsDisplayStyle { get; init; }
    public required VisualStyleSet coinsDisplayStyle { get; init; }
    public required ComponentPool goalsPool { get; init; }
    public required Label movesCountLabel { get; init; }
    public required CurrencyItemAnimation movesPop { get; init; }
    public required SceneObject coinsTransform { get; init; }
    public required Label coinsCountLabel { get; init; }
    public required Label pointsLabel { get; init; }

    public static GoalsPanel Create()
    {
        Label moves = new("", TextStyles.OnCream(138));
        Label coins = new("", TextStyles.OnCream(54));
        Label points = new("", TextStyles.OnCream(46));
        SceneObject goals = Ui.Node(
            "Goals",
            UiBox.Top(500, 170, down: 150, right: 56),
            new Stack { IsRow = true, Spacing = 18 }
        );
        SceneObject coinsCounter = Looks.Counter("ui/coin", coins, UiBox.Top(320, 76, down: 200, right: 70));
        SceneObject movesCount = Looks.Text(moves, UiBox.Middle(180, 150, up: 4));
        GoalsPanel panel = new()
        {
            widgetsToHide = [goals, coinsCounter],
            goalsDisplayStyle = Only(goals),
            coinsDisplayStyle = Only(coinsCounter),
            goalsPool = new ComponentPool { parent = goals, template = GoalsPanelGoal.Create },
            movesCountLabel = moves,
            movesPop = CurrencyItemAnimation.Pop(movesCount),
            coinsTransform = coinsCounter,
            coinsCountLabel = coins,
            pointsLabel = points,
        };
        _ = Ui.Node(
            "Header",
            UiBox.Top(1080, 400),
            panel,
            Ui.Node("Frame", UiBox.Top(1022, 260, down: 85), new Image("ui/header") { HasShadow = true }),
            goals,
            coinsCounter,
            Ui.Node(
                "Moves",
                UiBox.TopLeft(292, 292, right: 38, down: 66),
                new Image("ui/moves-ring") { HasShadow = true },
                movesCount,
                Ui.Node(
                    "Plate",
                    UiBox.Bottom(184, 72, up: 4),
                    new Image("ui/moves-plate"),
                    Looks.Text("Moves", TextStyles.OnColor(40, Palette.DeepOrange), UiBox.Fill(16, 8, 16, 8))
                )
            ),
            Looks.Text(points, UiBox.TopRight(190, 56, left: 39, down: 276))
        );
        return panel;
    }

    public void Init(GameScreen.StageState stage)
    {
        Apply(goalsDisplayStyle);
        stageState = stage;
        goalsPool.Clear();
        uiGoalsList.Clear();
        foreach (MultiLevelGoals.Goal goal in stage.goals.allGoals)
        {
            GoalsPanelGoal widget = goalsPool.Next<GoalsPanelGoal>()!;
            widget.Init(goal);
            uiGoalsList.Add(widget);
        }

        goalsPool.HideNotUsed();
        UpdateMovesCount();
        currentDisplayedScore = desiredScore = stage.userScore;
        VxUtil.ChangeText(pointsLabel, currentDisplayedScore);
    }

    public void UpdateMovesCount() => ShowMoves(stageState.MovesRemaining);

    public void ShowMoves(int moves)
    {
        VxUtil.ChangeText(movesCountLabel, moves);
        movesPop.Play(0);
    }

    public void UpdateScore() => desiredScore = stageState.userScore;

    public void ShowCoins() => Apply(coinsDisplayStyle);

    public void SetCoinsCount(long coinsCount) => VxUtil.ChangeText(coinsCountLabel, coinsCount);

    public GoalsPanelGoal? GetGoal(Match3Goals.GoalBase? boardGoal) =>
        uiGoalsList.Find(widget => widget.goal.IsCompatible(boardGoal));

    protected override void Update()
    {
        if (currentDisplayedScore >= desiredScore)
        {
            return;
        }

        // Time adds up until it is worth a point: at high frame rates each frame alone would round to nothing.
        scoreTime += Host.Current.Clock.Delta;
        int next = ScoreAfter(scoreTime);
        if (next > currentDisplayedScore)
        {
            scoreTime = 0;
            currentDisplayedScore = next;
            VxUtil.ChangeText(pointsLabel, next);
        }
    }

    private int ScoreAfter(float time)
    {
        GeneralSettings settings = Match3Settings.instance.generalSettings;
        float stepped = currentDisplayedScore + (settings.scoreSpeed * time);
        float eased = float.Lerp(currentDisplayedScore, desiredScore, Math.Clamp(time * settings.lerpSpeed, 0, 1));
        return Math.Min((int)MathF.Round(Math.Max(stepped, eased)), desiredScore);
    }

    private static VisualStyleSet Only(SceneObject shown) =>
        new() { objects = [new VisualStyleSet.ObjectStyle(VisualStyleSet.ObjectStyle.Action.Show, shown)] };

    private void Apply(VisualStyleSet style)
    {
        VxUtil.Hide(widgetsToHide);
        visibilityHelper.Clear();
        style.Apply(visibilityHelper);
        visibilityHelper.Complete();
    }
}
