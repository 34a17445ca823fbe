using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Boards;

/// <summary>Runs one stage on a host of its own, step by step.</summary>
public abstract class StageFixture : IDisposable
{
    protected readonly HeadlessHost host = new();
    private HeadlessStage? opened;

    protected HeadlessStage stage => opened!;

    protected Match3Game game => stage.game;

    protected Match3Board board => game.board;

    public void Dispose()
    {
        opened?.Dispose();
        host.Dispose();
    }

    protected void Start(LevelDefinition level, Match3GameParams? gameParams = null)
    {
        gameParams ??= new Match3GameParams();
        gameParams.level = level;
        gameParams.setRandomSeed = true;
        opened = new HeadlessStage(gameParams);
        Settle();
    }

    protected void Start(string level) => Start(TestLevels.Read(level));

    /// <summary>Starts a level in which no new pieces appear, so that a test knows every piece.</summary>
    protected void StartWithoutGenerators(string text)
    {
        LevelDefinition level = TestLevels.Read(text);
        foreach (LevelDefinition.SlotDefinition cell in level.slots)
        {
            cell.generatorSettings.isGeneratorOn = false;
        }

        Start(level);
    }

    /// <summary>Steps until the board is at rest or the stage has ended.</summary>
    protected void Settle(float maxSeconds = 30)
    {
        for (int i = 0; i < maxSeconds * 60; i++)
        {
            stage.Step();
            bool isAtRest = board.isBoardSettled && !board.isShufflingBoard;
            if (stage.result != null || isAtRest)
            {
                return;
            }
        }

        string actions = string.Join(", ", board.actionManager.RunningActions.Select(action => action.GetType().Name));
        Assert.Fail($"The board didn't come to rest: {actions}");
    }

    protected void Run(float seconds)
    {
        for (int i = 0; i < seconds * 60; i++)
        {
            stage.Step();
        }
    }

    protected bool Swap(int x1, int y1, int x2, int y2) =>
        game.TrySwitchSlots(new IntVector2(x1, y1), new IntVector2(x2, y2), instant: true);

    protected Slot At(int x, int y) => game.GetSlot(new IntVector2(x, y))!;

    protected ItemColor ColorAt(int x, int y) => At(x, y).chip!.itemColor;

    protected ChipType TypeAt(int x, int y) => At(x, y).chip!.chipType;

    protected int Count(ChipType type) => board.sortedSlotsUpdateList.Count(slot => slot.chip?.chipType == type);
}
