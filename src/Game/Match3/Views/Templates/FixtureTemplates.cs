using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>The views of what belongs to the board itself: lights, walls, ramps, pipes, belts, carpet and buried things.</summary>
internal static class FixtureTemplates
{
    public static SceneObject Light()
    {
        SpriteRenderer glow = Glow(BoardOrder.Light, 1.5f);
        SpriteRenderer pattern = BoardPictures.Renderer("board/tile-pattern", BoardOrder.TilePattern, 1);
        return new SceneObject("Light")
        {
            ActiveSelf = false,
            Children = [Holding("Pattern", pattern), Holding("Glow", glow)],
            Components = [new SlotLightBehaviour { lightSprite = glow, slotBckSprite = pattern }],
        };
    }

    public static SceneObject BackLight()
    {
        SpriteRenderer glow = Glow(BoardOrder.BackLight, 1.3f);
        return new SceneObject("Back light")
        {
            ActiveSelf = false,
            Children = [Holding("Glow", glow)],
            Components = [new SlotLightBehaviour { lightSprite = glow }],
        };
    }

    public static SceneObject Wall()
    {
        SceneObject horizontal = BoardPictures.Picture("wall", BoardOrder.Walls, 1.04f);
        SceneObject vertical = BoardPictures.Picture("wall", BoardOrder.Walls, 1.04f);
        vertical.LocalAngle = 90;
        return ViewTemplate.Create(
            "Wall",
            [horizontal, vertical],
            new WallBehaviour { wallHorizontal = horizontal, wallVertical = vertical }
        );
    }

    /// <summary>Lies on the edge over which pieces jump.</summary>
    public static SceneObject Ramp() => Ramp("ramp", -0.5f, new Rect(-0.16f, -0.08f, 0.32f, 0.16f));

    /// <summary>Hangs from the edge over which falling pickups leave.</summary>
    public static SceneObject Exit() => Ramp("exit", -0.74f, new Rect(-0.2f, -0.16f, 0.4f, 0.32f));

    public static SceneObject Pipe()
    {
        // Both pictures are drawn for pieces that fall down; the pipe itself is turned to where pieces go.
        SceneObject entrance = PipeEnd("portal-in", 0);
        SceneObject exit = PipeEnd("portal-out", 180);
        SceneObject mouth = new("Mouth") { LocalPosition = new Vector3(0, -0.5f, 0) };
        SceneObject offset = new("Offset") { Children = [entrance, exit, mouth] };
        SceneObject scaler = new("Scaler") { Children = [offset] };
        SceneObject rotator = new("Rotator") { Children = [scaler] };
        List<SpriteRenderer> sprites = [];
        rotator.GetAllInChildren(sprites);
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
                    coloredSprites = sprites,
                    visibleWhenEntrance = [entrance],
                    visibleWhenExit = [exit],
                },
            ],
        };
    }

    public static SceneObject Belt() =>
        new("Belt") { ActiveSelf = false, Components = [new ConveyorBeltBehaviour { strip = BeltStrip }] };

    public static SceneObject BeltPlate() =>
        ViewTemplate.Create("Belt plate", [BoardPictures.Picture("conveyor-plate", BoardOrder.Plates, 1)]);

    /// <summary>An empty place needs no picture, only a place that a basket can follow.</summary>
    public static SceneObject EmptyPlace() => ViewTemplate.Create("Empty place", []);

    public static SceneObject Buried()
    {
        SceneObject bunny = BoardPictures.Picture("buried-bunny", BoardOrder.Buried, 0.9f);
        return ViewTemplate.Create(
            "Buried bunny",
            [bunny],
            new BurriedElementBehaviour { elements = [new(new IntVector2(1, 1), bunny)] }
        );
    }

    public static SceneObject Carpet()
    {
        TilesBorderRenderer tiles = new();
        SceneObject tileObject = new("Tiles")
        {
            Components =
            [
                new MeshRenderer
                {
                    Material = new Material { Sprite = BoardPictures.Get("board/carpet") },
                    SortingOrder = BoardOrder.Carpet,
                },
                tiles,
            ],
        };
        return new SceneObject("Carpet")
        {
            ActiveSelf = false,
            Children = [tileObject],
            Components = [new CarpetSpreadBehaviour { slotsRenderer = tiles }],
        };
    }

    /// <summary>A frame at the upper edge of the cell, in which the icons stand of what the generator makes.</summary>
    public static SceneObject Generator()
    {
        SceneObject icons = new("Icons") { LocalPosition = new Vector3(0, 0.61f, 0), LocalScale = new Vector3(0.8f) };
        SceneObject frame = BoardPictures.Picture("generator", BoardOrder.Pipes, 0.95f);
        frame.LocalPosition = new Vector3(0, 0.6f, 0);
        ComponentPool pool = new()
        {
            parent = icons,
            template = () =>
                new SceneObject("Icon") { Components = [new SpriteRenderer { SortingOrder = BoardOrder.Pipes + 1 }] },
        };
        return new SceneObject("Generator")
        {
            ActiveSelf = false,
            Children = [frame, icons],
            Components = [new SpecialGeneratorBehaviour { pool = pool, availableSize = 0.75f }],
        };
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

    /// <summary>The picture and, running over it, a strip of arrows.</summary>
    private static SceneObject Ramp(string name, float down, Rect window)
    {
        Mesh mesh = new();
        mesh.Vertices.AddRange([
            new Vector3(window.Left, window.Bottom, 0),
            new Vector3(window.Right, window.Bottom, 0),
            new Vector3(window.Right, window.Top, 0),
            new Vector3(window.Left, window.Top, 0),
        ]);
        mesh.Uv.AddRange([
            Vector2.Zero,
            new Vector2(1, 0),
            new Vector2(1, window.Height / window.Width),
            new Vector2(0, window.Height / window.Width),
        ]);
        mesh.Triangles.AddRange([0, 1, 2, 2, 3, 0]);
        MeshRenderer strip = new()
        {
            Mesh = mesh,
            Material = new Material { Sprite = BoardPictures.Get($"board/{name}-strip") },
            SortingOrder = BoardOrder.Pipes,
        };
        SceneObject body = BoardPictures.Picture(name, BoardOrder.Pipes, 0.9f);

        // The picture shows a way down; the rotator turns its right side to where things go.
        SceneObject turned = new("Turned")
        {
            LocalAngle = 90,
            Children =
            [
                new SceneObject("Body")
                {
                    LocalPosition = new Vector3(0, down, 0),
                    Children = [body, Holding("Strip", strip)],
                },
            ],
        };
        SceneObject rotator = new("Rotator") { Children = [turned] };
        return new SceneObject(name)
        {
            ActiveSelf = false,
            Children = [rotator],
            Components = [new JumpRampBehaviour { rotator = rotator, spriteMesh = strip }],
        };
    }

    private static SceneObject PipeEnd(string name, float angle)
    {
        SceneObject end = BoardPictures.Picture(name, BoardOrder.Pipes, 1);
        end.LocalPosition = new Vector3(0, -0.6f, 0);
        end.LocalScale = new Vector3(0.92f, 0.4f, 1);
        end.LocalAngle = angle;
        return end;
    }

    private static SpriteRenderer Glow(int order, float width)
    {
        SpriteRenderer glow = BoardPictures.Renderer("effects/glow", order, width);
        glow.IsAdditive = true;
        return glow;
    }

    private static SceneObject Holding(string name, Component component) => new(name) { Components = [component] };
}
