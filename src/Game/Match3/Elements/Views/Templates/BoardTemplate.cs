using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace VxMatch3;

/// <summary>Makes a board ready to be played on a screen: its game with everything that it shows.</summary>
public static class BoardTemplate
{
    private static readonly Color BeltFloorColor = Color.FromHex("#1B2352B0");

    public static SceneObject Create()
    {
        SceneObject pieces = new("Pieces");
        TilesBorderRenderer frame = Frame();
        TilesBorderRenderer tiles = Tiles("Tiles", BoardOrder.Tiles, BoardPictures.Get("board/tile-a"), Color.White);
        TilesBorderRenderer beltFloor = Tiles("Belt floor", BoardOrder.BeltFloor, null, BeltFloorColor);
        BorderTilemapRenderer holes = Outline("Holes", "board/hole-rim-set", BoardOrder.Holes);
        BorderTilemapRenderer snow = Outline("Snow", "board/snow-set", BoardOrder.Snow);
        Match3Particles particles = new() { pieceCreatorPools = BoardEffects.CreatePools(pieces) };
        BoardEntrances entrances = new() { pieces = pieces };
        SlotsRendererPool hints = new() { template = HintFrame, parent = pieces };

        SceneObject container = new("Board")
        {
            Children = [tiles.Object, beltFloor.Object, holes.Object, pieces, snow.Object, frame.Object],
        };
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
            conveyorHoleRenderer = holes,
            snowCoverRenderer = new SnowCoverBorderRenderer { levelRenderer = snow },
            slotsRendererPool = hints,
            entrances = entrances,
        };
        PlayerInput input = new()
        {
            match3ParentTransform = container,
            follower = Follower(container),
            chipBrightness = 1.25f,
        };
        game.input = input;
        game.pieceCreatorPools.AddRange(CreatePools(pieces));
        AddDifficulties(game.difficultyChanger, frame.meshRenderer);
        AddHighlighter(game.tutorialHighlighter, container);
        return new SceneObject("Match-3 board")
        {
            Children = [shaken],
            Components = [game, input, particles, hints, entrances, game.snowCoverRenderer],
        };
    }

    private static List<PieceCreatorPool> CreatePools(SceneObject parent)
    {
        // A request that names no kind of piece takes the first pool of its type.
        return
        [
            Pool(PieceType.Chip, PieceTemplates.Toys(), ChipType.Chip),
            Pool(PieceType.Chip, PieceTemplates.MonsterToys(), ChipType.MonsterChip),
            Pool(PieceType.Chip, PieceTemplates.Gingerbread, ChipType.FallingGingerbreadMan),
            Pool(PieceType.Chip, PieceTemplates.Flower, ChipType.GrowingElementPiece),
            Pool(PieceType.Chip, ProducerTemplates.Pot, ChipType.GrowingElement),
            Pool(PieceType.Chip, ProducerTemplates.BunnyHat, ChipType.MagicHat),
            Pool(PieceType.Chip, ProducerTemplates.PowerupHat, ChipType.MagicHatBomb),
            Pool(
                PieceType.PowerupChip,
                PieceTemplates.Powerup,
                ChipType.Bomb,
                ChipType.HorizontalRocket,
                ChipType.VerticalRocket,
                ChipType.DiscoBall,
                ChipType.SeekingMissle
            ),
            Pool(PieceType.MultiLayerItem, CoverTemplates.Box, ChipType.Box),
            Pool(PieceType.MultiLayerItem, CoverTemplates.Chain, ChipType.Chain),
            Pool(PieceType.MultiLayerItem, CoverTemplates.Basket, ChipType.BasketBlocker),
            Pool(PieceType.MultiLayerItem, CoverTemplates.Ice, ChipType.IceOnChip),
            Pool(PieceType.MultiLayerItem, CoverTemplates.Rock, ChipType.RockBlocker),
            Pool(
                PieceType.MultiLayerItem,
                () => CoverTemplates.Pickup(ChipType.BunnyChip, "bunny"),
                ChipType.BunnyChip
            ),
            Pool(
                PieceType.MultiLayerItem,
                () => CoverTemplates.Pickup(ChipType.CookiePickup, "cookie"),
                ChipType.CookiePickup
            ),
            Pool(PieceType.MultiLayerItem, CoverTemplates.MoreMoves, ChipType.MoreMovesChip),
            Pool(PieceType.Net, CoverTemplates.Net),
            Pool(PieceType.SlotColorSlate, CoverTemplates.Slate),
            Pool(PieceType.BubblePiece, CoverTemplates.Bubble),
            Pool(PieceType.SlotLight, FurnitureTemplates.Light),
            Pool(PieceType.SlotBackLight, FurnitureTemplates.BackLight),
            Pool(PieceType.WallBlocker, FurnitureTemplates.Wall),
            Pool(PieceType.JumpRamp, FurnitureTemplates.Ramp),
            Pool(PieceType.FallingElementExit, FurnitureTemplates.Exit),
            Pool(PieceType.Pipe, FurnitureTemplates.Pipe),
            Pool(PieceType.ConveyorBelt, FurnitureTemplates.Belt),
            Pool(PieceType.ConveyorBeltPlate, FurnitureTemplates.BeltPlate),
            Pool(PieceType.MovingElement, FurnitureTemplates.EmptyPlace),
            Pool(PieceType.BurriedBunny, FurnitureTemplates.Buried),
            Pool(PieceType.CarpetSpread, FurnitureTemplates.Carpet),
            Pool(PieceType.SpecialGenerator, FurnitureTemplates.Generator),
            Pool(PieceType.MonsterElement, ProducerTemplates.Monster),
            Pool(PieceType.RocketPiece, FlyingTemplates.RocketHalf),
            Pool(PieceType.SeekingMissile, FlyingTemplates.Missile),
            Pool(PieceType.LightingBolt, () => FlyingTemplates.Bolt("#4FA8FF", 0.36f)),
            Pool(PieceType.LightingBoltChip, () => FlyingTemplates.Bolt("#7ACCFF", 0.2f)),
            Pool(PieceType.LightingBoltPowerup, () => FlyingTemplates.Bolt("#4FA8FF", 0.28f)),
            Pool(PieceType.ChipFeather, FlyingTemplates.Feather),
            Pool(PieceType.FlyingSaucer, FlyingTemplates.Saucer),
            Pool(PieceType.HammerAnimation, FlyingTemplates.Hammer),
            Pool(PieceType.Coin, FlyingTemplates.Coin),
            Pool(PieceType.PointsDisplay, FlyingTemplates.Points),
        ];

        PieceCreatorPool Pool(PieceType type, Func<SceneObject> template, params ChipType[] chipTypes) =>
            new()
            {
                type = type,
                chipTypeList = [.. chipTypes],
                pool = new ComponentPool { parent = parent, template = template },
            };
    }

    /// <summary>The picture's lines run near the cells' edges; the rest of each piece is clear.</summary>
    private static TilesBorderRenderer Frame()
    {
        TilesBorderRenderer frame = new()
        {
            borderSize = 0.6f,
            borderOffset = 0.33f,
            isSqueezed = false,
            footColor = Color.FromHex("#BFD0FF"),
        };
        _ = new SceneObject("Frame")
        {
            Components = [Covered(BoardPictures.Get("board/board-frame"), Color.White, BoardOrder.Frame), frame],
        };
        return frame;
    }

    /// <summary>A streak of light behind the finger.</summary>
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

    /// <summary>Cuts the cells of a scripted move, with a frame around them, out of the screen's darkness.</summary>
    private static void AddHighlighter(Match3Game.TutorialSlotHighlighter highlighter, SceneObject container)
    {
        highlighter.tilesMaskRenderer = Tiles("Highlighted tiles", BoardOrder.Texts, null, Color.White);
        highlighter.tilesMaskRenderer.meshRenderer.MaskRole = MaskRole.Cuts;
        highlighter.borderMaskRenderer = HintFrame().Get<TilesBorderRenderer>()!;
        highlighter.borderMaskRenderer.meshRenderer.MaskRole = MaskRole.Cuts;
        highlighter.borderRenderer = HintFrame().Get<TilesBorderRenderer>()!;
        foreach (
            TilesBorderRenderer renderer in new[]
            {
                highlighter.tilesMaskRenderer,
                highlighter.borderMaskRenderer,
                highlighter.borderRenderer,
            }
        )
        {
            renderer.Object.SetParent(container);
            renderer.Object.SetActive(false);
        }
    }

    private static SceneObject HintFrame() =>
        new("Hint frame")
        {
            ActiveSelf = false,
            Components =
            [
                Covered(BoardPictures.Get("board/hint-frame"), Color.White, BoardOrder.Hints),
                new TilesBorderRenderer
                {
                    borderSize = 0.6f,
                    borderOffset = 0.33f,
                    isSqueezed = false,
                    dontConnectDiagonalSlots = true,
                },
            ],
        };

    /// <summary>Harder stages are told by the colour of the frame.</summary>
    private static void AddDifficulties(DifficultyChanger changer, MeshRenderer frame)
    {
        Add(Difficulty.Normal, Color.White);
        Add(Difficulty.Hard, Color.FromHex("#FFBE55"));
        Add(Difficulty.Nightmare, Color.FromHex("#E58CFF"));

        void Add(Difficulty difficulty, Color color)
        {
            Material material = frame.Material.Copy();
            material.Color = color;
            changer.changes.Add(new DifficultyChanger.MaterialChange(difficulty, material, frame));
        }
    }

    private static TilesBorderRenderer Tiles(string name, int order, Sprite? sprite, Color color)
    {
        TilesBorderRenderer tiles = new();
        MeshRenderer renderer = Covered(sprite, color, order);

        // Without its very edge, which would show between the tiles as a thin line.
        renderer.Material.TextureOffset = new Vector2(0.01f);
        renderer.Material.TextureScale = new Vector2(0.98f);
        _ = new SceneObject(name) { Components = [renderer, tiles] };
        return tiles;
    }

    private static BorderTilemapRenderer Outline(string name, string picture, int order)
    {
        BorderTilemapRenderer outline = new() { tilemap = BoardOutlines.Create(picture) };
        _ = new SceneObject(name) { Components = [new MeshRenderer { SortingOrder = order }, outline] };
        return outline;
    }

    private static MeshRenderer Covered(Sprite? sprite, Color color, int order) =>
        new()
        {
            Material = new Material { Sprite = sprite, Color = color },
            SortingOrder = order,
        };
}
