using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Creates a board that can be played on a screen: the game, its input, and everything that it shows.
/// </summary>
public static partial class BoardTemplate
{
    public static SceneObject Create()
    {
        // The visible parts.
        SceneObject pieces = new("Pieces");
        TilesBorderRenderer frame = Frame();
        TilesBorderRenderer tiles = Tiles("Tiles", BoardOrder.Tiles, BoardPictures.Get("board/tile-a"), Color.White);
        TilesBorderRenderer beltFloor = Tiles("Belt floor", BoardOrder.BeltFloor, sprite: null, BeltFloorColor);
        TilesBorderRenderer rails = Hem("Rails", "board/belt-frame", BoardOrder.Plates + 1);
        BorderTilemapRenderer holes = Outline("Holes", "board/hole-rim-set", BoardOrder.Holes);
        BorderTilemapRenderer snow = Outline("Snow", "board/snow-set", BoardOrder.Snow);
        Match3Particles particles = new() { pieceCreatorPools = BoardEffects.CreatePools(pieces) };
        BoardEntrances entrances = new() { pieces = pieces };
        SlotsRendererPool hints = new() { template = HintFrame, parent = pieces };
        ChocolateBorderRenderer blanket = PicnicBlanket();
        BubbleSlotsBorderRenderer foam = new() { tilemapRenderer = Outline("Foam", "board/foam-set", BoardOrder.Foam) };
        HiddenElementBorderRenderer ground = SlateGround();

        SceneObject container = new("Board")
        {
            Children =
            [
                tiles.Object,
                beltFloor.Object,
                rails.Object,
                holes.Object,
                ground.level1Renderer.Object,
                ground.level2Renderer.Object,
                ground.holeRenderer!.Object,
                blanket.slotsRenderer.Object,
                blanket.borderRenderer.Object,
                foam.tilemapRenderer.Object,
                pieces,
                snow.Object,
                frame.Object,
            ],
        };

        // The game.
        CameraShaker shaker = new();
        SceneObject shaken = new("Shaken") { Children = [container], Components = [shaker] };
        Match3Game game = new()
        {
            boardContainer = container,
            particles = particles,
            cameraShaker = shaker,
            borderRenderer = frame,
            slotsRenderer = tiles,
            conveyorSlotsRenderer = beltFloor,
            conveyorBorderRenderer = rails,
            conveyorHoleRenderer = holes,
            chocolateBorderRenderer = blanket,
            hiddenElementBorderRenderer = ground,
            bubbleSlotsBorderRenderer = foam,
            snowCoverRenderer = new SnowCoverBorderRenderer { levelRenderer = snow },
            slotsRendererPool = hints,
            entrances = entrances,
        };
        PlayerInput input = Input(container);
        game.input = input;

        // The views of the pieces.
        game.pieceCreatorPools.AddRange(CreatePools(pieces));
        foreach ((PieceType type, int count) in Stocks)
        {
            game.GetPool(type)!.Preload(count);
        }

        AddDifficulties(game.difficultyChanger, frame.meshRenderer);
        AddHighlighter(game.tutorialHighlighter, container);
        return new SceneObject("Match-3 board")
        {
            Children = [shaken],
            Components = [game, input, particles, hints, entrances, blanket, ground, foam, game.snowCoverRenderer],
        };
    }

    private static PlayerInput Input(SceneObject container) =>
        new()
        {
            match3ParentTransform = container,
            follower = Follower(container),
            chipBrightness = 1.25f,
            sizeToSwitch = 0.4f,
            angleToSwitch = 0.75f, // A cosine. A diagonal drag has only 0.71.
        };

    /// <summary>Creates the trail of light behind the finger.</summary>
    private static PlayerInputFollower Follower(SceneObject container)
    {
        TrailRenderer trail = new()
        {
            Sprite = BoardPictures.Get("effects/trail"),
            Color = Color.FromHex("#FFF0B4A0"),
            Width = 0.3f,
            Life = 0.18f,
            IsAdditive = true,
            SortingOrder = BoardOrder.Effects,
        };
        PlayerInputFollower follower = new();
        follower.trails.Add(trail);
        _ = new SceneObject("Finger", container)
        {
            Components = [follower],
            Children = [new SceneObject("Trail") { Components = [trail] }],
        };
        return follower;
    }
}
