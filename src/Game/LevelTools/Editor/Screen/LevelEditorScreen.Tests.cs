using Corvella.Engine;

namespace VxMatch3;

/// <content>The tab for test runs of the automatic player, with their progress and results.</content>
public sealed partial class LevelEditorScreen
{
    private const int GamesStep = 50;

    private SceneObject CreateTests()
    {
        Image bar = new("ui/bar-fill");
        SceneObject histogramNode = LevelEditorHistogram.Create(
            UiBox.BottomBar(460, 10),
            out LevelEditorHistogram histogram
        );
        GameResults? shownResult = null;
        return Ui.Node(
            "Tests",
            UiBox.Fill(20, 10, 20, 10),
            Stepper("Games", 0, () => $"{editor.repeatTimes}", ChangeGames),
            Stepper("Seed", 1, () => editor.setRandomSeed ? $"{editor.randomSeed}" : "any", ChangeSeed),
            Button("Run", UiBox.TopRight(150, 100, 150, 20), () => RunTest(isWatched: false)),
            Button("Stop", UiBox.TopRight(140, 100, 0, 20), editor.StopMultipleTests),
            Ui.Node(
                "Progress",
                UiBox.TopRight(290, 62, 0, 150),
                new Image("ui/bar-frame"),
                Ui.Node("Fill", UiBox.Fill(12), bar)
            ),
            histogramNode,
            new EachStep(ShowProgress)
        );

        void ShowProgress()
        {
            bar.Fill = editor.test.progress;
            GameResults? result = editor.test.lastResult;
            if (result != shownResult && result is { gameResults.Count: > 0 })
            {
                shownResult = result;
                histogram.Show(result, Level.goals.movesCount);
            }
        }
    }

    private void RunTest(bool isWatched)
    {
        editor.humanVisibleDebug = isWatched;
        Play(editor.PlayMultipleTests);
    }

    private void ChangeGames(int by) => editor.repeatTimes = Math.Max(GamesStep, editor.repeatTimes + (by * GamesStep));

    private void ChangeSeed(int by)
    {
        editor.randomSeed = Math.Max(0, editor.randomSeed + by);
        editor.setRandomSeed = editor.randomSeed > 0;
    }
}
