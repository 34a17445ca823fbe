using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Actions;

/// <summary>Affectors preview what a gesture would do. Each of these previews one kind of gesture.</summary>
public sealed class AffectorTests : IDisposable
{
    private readonly HeadlessHost host = new();
    private readonly Match3Game game;

    public AffectorTests()
    {
        LevelDefinition level = PictureBoard.Draw([.. Enumerable.Repeat(".......", 6), "B......"]);
        level.goals.goals.RemoveAll(static goal => goal.itemColor != ItemColor.Red);
        game = LevelWindow.ShowLevel(host, level, isAutomatic: false);
    }

    private List<Slot> Cells => game.board.sortedSlotsUpdateList;

    private Slot Middle => At(3, 3);

    private int Bolts => Shown<LightingBolt>().Count;

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("line", 7, 2, 0.12f)]
    [InlineData("cross", 12, 4, 0.2f)]
    [InlineData("missile", 5, 5, 0.12f)]
    public void The_preview_of_a_single_powerup_locks_and_shakes_its_area_for_its_own_time(
        string kind,
        int cells,
        int bolts,
        float time
    )
    {
        PlayerInput.AffectorBase affector = kind switch
        {
            "line" => Made<PowerLineAffector>(line => line.Init(Middle, IntVector2.up)),
            "cross" => Made<PowerCrossAffector>(cross => cross.Init(Middle, radius: 0)),
            _ => Made<SeekingMissleAffector>(missile => missile.Init(Middle)),
        };

        Show(affector, time - 0.03f);
        Assert.False(affector.canFinish);
        Show(affector, 0.05f);

        Assert.Equal((true, bolts), (affector.canFinish, Bolts));
        Assert.Equal(cells, Cells.Count(static cell => cell.LockCount > 0));
        Assert.All(Cells, static cell => Assert.Equal(cell.LockCount > 0, cell.offsetPosition != Vector3.Zero));
        AssertLeavesNothing(affector);
    }

    [Fact]
    public void The_preview_of_a_disco_ball_lights_its_colour_and_hands_its_lightning_to_the_move()
    {
        List<Slot> blue = Cells.FindAll(static cell => cell.chip!.itemColor == ItemColor.Blue);
        DiscoBallAffector disco = Made<DiscoBallAffector>(ball => ball.Init(Middle, ItemColor.Blue));

        Show(disco, 0.3f);
        Assert.Equal(blue, Cells.FindAll(static cell => cell.LockCount > 0));
        Assert.Equal(blue, Cells.FindAll(cell => Light(cell) > 0));
        Assert.Equal(blue, Cells.FindAll(static cell => cell.offsetPosition != Vector3.Zero));
        Assert.Single(Shown<FlyingSaucerBehaviour>());

        Match3Game.SwitchSlotsArguments move = default;
        disco.AddToSwitchSlotArguments(ref move);
        disco.Clear();
        Assert.Equal((blue.Count, blue.Count), (move.bolts!.Count, Bolts));
        Assert.True(Light(blue[0]) > 0, "The light fades; it isn't switched off.");
        DiscoBallAffector.RemoveFromGame(move.bolts);
        AssertLeavesNothing(disco);
    }

    /// <summary>
    /// Red is the goal: a red match grows most, and doesn't tremble. A match of four is pulled together, to where its
    /// powerup will be.
    /// </summary>
    [Theory]
    [InlineData(ItemColor.Blue, 3, 1.1f, 0.12f, true)]
    [InlineData(ItemColor.Red, 3, 1.25f, 0.12f, false)]
    [InlineData(ItemColor.Red, 4, 1.05f, 0.22f, true)]
    public void The_preview_of_a_match_shows_what_it_is_worth_and_its_burst_pushes_the_neighbours(
        ItemColor color,
        int length,
        float scale,
        float time,
        bool isMoved
    )
    {
        List<Slot> row = [.. Enumerable.Range(1, length).Select(x => At(x, 3))];
        Island match = new() { connectionsList = { new Connection { type = ConnectionType.Horizontal } } };
        match.connectionsList[0].slotsList.AddRange(row);
        Middle.chip!.itemColor = color;
        SwipeAffector swipe = new();
        swipe.Init(new() { affectedSlots = { new(Middle, match), new(At(3, 4), null) } });

        Show(swipe, 0.05f);
        Assert.Equal((time, length), (swipe.minAffectorDuration, Bolts));
        Assert.All(Cells, cell => Assert.Equal(row.Contains(cell) ? scale : 1, cell.offsetScale.X));
        Assert.All(Cells, cell => Assert.Equal(row.Contains(cell), Light(cell) > 0));
        Assert.Equal(isMoved, At(1, 3).offsetPosition != Vector3.Zero);

        swipe.Clear();
        swipe.OnBeforeDestroy();
        Assert.Equal(new Vector3(-0.1f, 0, 0), At(0, 3).offsetPosition);
        Assert.Equal(new Vector3(0, 0.1f, 0), At(2, 4).offsetPosition);
        Assert.All(row, static cell => Assert.Equal(Vector3.Zero, cell.offsetPosition));
        AssertLeavesNothing(swipe);
    }

    [Fact]
    public void The_preview_of_a_cross_pushes_its_pieces_outwards_and_squeezes_those_beside_it()
    {
        PlayerInputCrossAffector cross = Made<PlayerInputCrossAffector>(made => made.Init(Middle, radius: 0));

        Show(cross, 1);

        Assert.Equal((1.4f, Vector3.Zero), (Middle.offsetScale.X, Middle.offsetPosition));
        Assert.InRange(At(5, 3).offsetPosition.X, 0.25f, 0.35f);
        Assert.InRange(At(3, 0).offsetPosition.Y, -0.35f, -0.25f);
        Assert.Equal(0.15f, At(6, 4).offsetPosition.Y, 0.01f);
        Assert.Equal(-0.15f, At(2, 0).offsetPosition.X, 0.01f);
        Assert.True(At(6, 4).offsetScale is { X: > 1, Y: < 1 } && At(2, 0).offsetScale is { X: < 1, Y: > 1 });
        Assert.Equal(At(4, 4).offsetPosition.X, At(4, 4).offsetPosition.Y);
        Assert.Equal((Vector3.Zero, Vector3.One), (At(6, 6).offsetPosition, At(6, 6).offsetScale));
        Assert.True(Light(Middle) > Light(At(6, 3)) && Light(At(6, 3)) > 0 && Light(At(6, 4)) == 0);
        Assert.Equal(13, Cells.Count(static cell => cell.LockCount > 0));
        AssertLeavesNothing(cross);
    }

    [Theory]
    [InlineData(ChipType.Chip, ItemColor.Green, "ring")]
    [InlineData(ChipType.Bomb, ItemColor.Green, "ring-rainbow")]
    [InlineData(ChipType.Box, ItemColor.Red, null)]
    public void A_flying_saucer_shows_only_the_ring_for_its_target(ChipType type, ItemColor color, string? worn)
    {
        FlyingSaucerBehaviour saucer = game.CreateFlyingSaucer()!;
        saucer.Init(ChipType.Chip, ItemColor.Red);

        saucer.Init(type, color);

        SceneObject? ring = saucer.Object.Children.SingleOrDefault(static item => item.ActiveSelf);
        Assert.Equal(worn, ring?.Name);
        Assert.Equal(type == ChipType.Chip, ring?.Get<SpriteRenderer>()!.Color == BoardEffects.ColorsOf(color).Base);
    }

    private static T Made<T>(Action<T> init)
        where T : new()
    {
        T made = new();
        init(made);
        return made;
    }

    /// <summary>The visible brightness of a cell's light.</summary>
    private float Light(Slot cell) =>
        Shown<SlotLightBehaviour>()
            .Where(view => view.Object.LocalPosition == cell.localPositionOfCenter)
            .Sum(static view => view.lightSprite is { IsRunning: true } glow ? glow.Color.A : 0);

    private Slot At(int x, int y) => game.GetSlot(new IntVector2(x, y))!;

    private List<T> Shown<T>()
        where T : Component => game.boardContainer!.GetAllInChildren<T>();

    private void Show(PlayerInput.AffectorBase affector, float seconds)
    {
        for (float time = 0; time < seconds; time += GameClock.StepTime)
        {
            host.Step();
            affector.OnUpdate(default);
        }
    }

    private void AssertLeavesNothing(PlayerInput.AffectorBase affector)
    {
        affector.Clear();
        host.Run(3);

        Assert.Equal((0, 0, 0), (Bolts, Shown<FlyingSaucerBehaviour>().Count, affector.affectorDuration));
        Assert.All(Cells, cell => Assert.Equal((0, 0, Vector3.One), (cell.LockCount, Light(cell), cell.offsetScale)));
        Assert.All(Cells, static cell => Assert.True(cell.offsetPosition.Length() < 0.01f));
    }
}
