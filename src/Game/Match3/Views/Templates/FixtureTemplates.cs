using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>Creates the views of lights, walls, ramps, pipes, belts, carpet and buried elements.</summary>
internal static class FixtureTemplates
{
    public static SceneObject Light()
    {
        SpriteRenderer glow = Glow(BoardOrder.Light, width: 1.5f);
        SpriteRenderer pattern = BoardPictures.Renderer("board/tile-pattern", BoardOrder.TilePattern, width: 1);
        return new SceneObject("Light")
        {
            ActiveSelf = false,
            Children = [ObjectWith("Pattern", pattern), ObjectWith("Glow", glow)],
            Components = [new SlotLightBehaviour { lightSprite = glow, slotBckSprite = pattern }],
        };
    }

    public static SceneObject BackLight()
    {
        SpriteRenderer glow = Glow(BoardOrder.BackLight, width: 1.3f);
        return new SceneObject("Back light")
        {
            ActiveSelf = false,
            Children = [ObjectWith("Glow", glow)],
            Components = [new SlotLightBehaviour { lightSprite = glow }],
        };
    }

    public static SceneObject Wall()
    {
        SceneObject horizontal = BoardPictures.Picture("wall", BoardOrder.Walls, width: 1.04f);
        SceneObject vertical = BoardPictures.Picture("wall", BoardOrder.Walls, width: 1.04f);
        vertical.LocalAngle = 90;
        return ViewTemplate.Create(
            "Wall",
            [horizontal, vertical],
            new WallBehaviour { wallHorizontal = horizontal, wallVertical = vertical }
        );
    }

    /// <summary>Creates a ramp on the edge that pieces jump over.</summary>
    public static SceneObject Ramp()
    {
        Rect strip = new(-0.16f, -0.08f, 0.32f, 0.16f);
        return WithMovingStrip("ramp", y: -0.5f, strip, lessonMask: null);
    }

    /// <summary>Creates an exit below the edge where falling pickups leave the board.</summary>
    public static SceneObject Exit()
    {
        SpriteRenderer shape = BoardPictures.Renderer("board/exit", BoardOrder.Texts, width: 0.9f);
        shape.MaskRole = MaskRole.Cuts;
        SceneObject mask = new("Lesson mask") { ActiveSelf = false, Components = [shape] };
        Rect strip = new(-0.18f, -0.08f, 0.36f, 0.28f);
        return WithMovingStrip("exit", y: -0.76f, strip, mask);
    }

    public static SceneObject FallArrow()
    {
        SceneObject arrow = BoardPictures.Picture("fall-arrow", BoardOrder.BackLight - 1, width: 1.25f);
        return Pointing("Fall arrow", arrow, strip: null, lessonMask: null);
    }

    public static SceneObject Pipe()
    {
        // PipeBehaviour turns the exit of falling pieces upright again.
        SceneObject entrance = PipeEnd("portal-in", angle: 0);
        SceneObject exit = PipeEnd("portal-out", angle: 180);
        SceneObject mouth = new("Mouth") { LocalPosition = new Vector3(0, -0.5f, 0) };
        SceneObject offset = new("Offset") { Children = [entrance, exit, mouth] };
        SceneObject scaler = new("Scaler") { Children = [offset] };
        List<SpriteRenderer> sprites = scaler.GetAllInChildren<SpriteRenderer>();
        SpriteRenderer mark = BoardPictures.Renderer("board/portal-mark-1", BoardOrder.Pipes + 1, width: 0.52f);
        SceneObject rotator = new("Rotator") { Children = [scaler, ObjectWith("Mark", mark).At(0, -0.62f)] };
        return new SceneObject("Pipe")
        {
            ActiveSelf = false,
            Children = [rotator],
            Components =
            [
                new PipeBehaviour
                {
                    rotator = rotator,
                    scaler = scaler,
                    offsetPositionTransform = offset,
                    exitTransform = mouth,
                    mark = mark,
                    coloredSprites = sprites,
                    visibleWhenEntrance = [entrance],
                    visibleWhenExit = [exit],
                },
            ],
        };
    }

    public static SceneObject Belt() =>
        new("Belt")
        {
            ActiveSelf = false,
            Components = [new ConveyorBeltBehaviour { strip = BeltStrip, rails = BeltRails }],
        };

    public static SceneObject BeltPlate() =>
        ViewTemplate.Create("Belt plate", [BoardPictures.Picture("conveyor-plate", BoardOrder.Plates, width: 1)]);

    /// <summary>Creates the view of a <see cref="MovingElement"/>: a position that an empty basket follows.</summary>
    public static SceneObject InvisibleElement() => ViewTemplate.Create("Empty place", []);

    public static SceneObject Buried()
    {
        SceneObject bunny = BoardPictures.Picture("buried-bunny", BoardOrder.Buried, width: 0.9f);
        SceneObject peek = BoardPictures.Picture("bunny-peek", BoardOrder.Boxes + 1, width: 0.54f).At(0.28f, -0.25f);
        return ViewTemplate.Create(
            "Buried bunny",
            [bunny, peek],
            new BurriedElementBehaviour { elements = [new(new IntVector2(1, 1), bunny)], peek = peek }
        );
    }

    public static SceneObject Carpet()
    {
        TilesBorderRenderer tiles = BoardTemplate.Tiles(
            "Tiles",
            BoardOrder.Carpet,
            BoardPictures.Get("board/carpet"),
            Color.White,
            inset: BoardTemplate.InsetUnderHem
        );
        TilesBorderRenderer hem = BoardTemplate.Hem("Hem", "board/carpet-hem", BoardOrder.Carpet + 1);
        return new SceneObject("Carpet")
        {
            ActiveSelf = false,
            Children = [tiles.Object, hem.Object],
            Components = [new CarpetSpreadBehaviour { slotsRenderer = tiles, borderRenderers = [hem] }],
        };
    }

    /// <summary>Creates a dispenser above the edge where pieces come in. Its window shows these pieces.</summary>
    public static SceneObject Generator()
    {
        SpriteRenderer icon = new() { SortingOrder = BoardOrder.Pipes + 1, Size = new Vector2(0.5f) };
        SpriteRenderer ice = new() { SortingOrder = BoardOrder.Pipes + 2, Size = new Vector2(0.6f) };
        SceneObject rotator = new("Rotator")
        {
            Children =
            [
                BoardPictures.Picture("generator", BoardOrder.Pipes, width: 0.86f).At(0, 0.72f),
                new SceneObject("Window") { Components = [icon, ice] }.At(0, 0.76f),
            ],
        };
        return new SceneObject("Generator")
        {
            ActiveSelf = false,
            Children = [rotator],
            Components =
            [
                new SpecialGeneratorBehaviour
                {
                    rotator = rotator,
                    icon = icon,
                    ice = ice,
                },
            ],
        };
    }

    private static SceneObject BeltRails(int turn)
    {
        bool isRightTurn = turn < 0;
        string picture = turn == 0 ? "board/belt-rails" : "board/belt-rails-turn";
        SpriteRenderer rails = BoardPictures.Renderer(picture, BoardOrder.Shadows + 1, width: 1.25f);
        rails.FlipX = isRightTurn; // The picture shows a left turn.
        return ObjectWith("Rails", rails);
    }

    private static ConveyorBeltSegment BeltStrip()
    {
        TiledSpriteRenderer tiles = new();
        ConveyorBeltSegment segment = new() { tiledSegment = tiles };
        _ = new SceneObject("Strip")
        {
            Components =
            [
                new MeshRenderer
                {
                    Material = new Material { Sprite = BoardPictures.Get("board/conveyor") },
                    SortingOrder = BoardOrder.Belts,
                },
                tiles,
                segment,
            ],
        };
        return segment;
    }

    /// <summary>Creates a picture with a strip of arrows that moves inside <paramref name="frame"/>.</summary>
    private static SceneObject WithMovingStrip(string name, float y, Rect frame, SceneObject? lessonMask)
    {
        // The strip shows the whole width of its square picture, but only a part of the height.
        float shownHeight = frame.Height / frame.Width;
        Mesh mesh = new();
        mesh.Vertices.AddRange([
            new Vector3(frame.Left, frame.Bottom, 0),
            new Vector3(frame.Right, frame.Bottom, 0),
            new Vector3(frame.Right, frame.Top, 0),
            new Vector3(frame.Left, frame.Top, 0),
        ]);
        mesh.Uv.AddRange([Vector2.Zero, new Vector2(1, 0), new Vector2(1, shownHeight), new Vector2(0, shownHeight)]);
        mesh.Triangles.AddRange([0, 1, 2, 2, 3, 0]);
        MeshRenderer strip = new()
        {
            Mesh = mesh,
            Material = new Material { Sprite = BoardPictures.Get($"board/{name}-strip") },
            SortingOrder = BoardOrder.Pipes,
        };
        SceneObject body = new("Body")
        {
            Children = [BoardPictures.Picture(name, BoardOrder.Pipes, width: 0.9f), ObjectWith("Strip", strip)],
        };
        lessonMask?.SetParent(body);
        return Pointing(name, body.At(0, y), strip, lessonMask);
    }

    /// <summary>
    /// Creates a view that points in the direction of moving pieces. The given picture points down, but
    /// <see cref="JumpRampBehaviour"/> needs a picture that points to the right.
    /// </summary>
    private static SceneObject Pointing(string name, SceneObject picture, MeshRenderer? strip, SceneObject? lessonMask)
    {
        SceneObject turned = new("Turned") { LocalAngle = 90, Children = [picture] };
        SceneObject rotator = new("Rotator") { Children = [turned] };
        return new SceneObject(name)
        {
            ActiveSelf = false,
            Children = [rotator],
            Components =
            [
                new JumpRampBehaviour
                {
                    rotator = rotator,
                    spriteMesh = strip,
                    lessonMask = lessonMask,
                },
            ],
        };
    }

    private static SceneObject PipeEnd(string name, float angle)
    {
        SceneObject end = BoardPictures.Picture(name, BoardOrder.Pipes, width: 1);
        end.LocalPosition = new Vector3(0, -0.6f, 0);
        end.LocalScale = new Vector3(1, 0.8f, 1);
        end.LocalAngle = angle;
        return end;
    }

    private static SpriteRenderer Glow(int order, float width)
    {
        SpriteRenderer glow = BoardPictures.Renderer("effects/glow", order, width);
        glow.IsAdditive = true;
        return glow;
    }

    private static SceneObject ObjectWith(string name, Component component) => new(name) { Components = [component] };
}
