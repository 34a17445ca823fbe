using System.Numerics;
using Corvella.Engine;
using VxMatch3;

namespace Corvella.Game.Tests.Match3.Elements;

/// <summary>The meshes of the board's tiles, borders and outlines.</summary>
public class BoardMeshTests
{
    [Theory]
    // One cell: four edges and four outer corners.
    [InlineData(false, "#", 8)]
    // Two cells that touch at a corner have one joined frame or two frames. In the joined one, two inner corners
    // replace two outer ones.
    [InlineData(false, ".#/#.", 16)]
    [InlineData(true, ".#/#.", 16)]
    // An L has an inner corner, which two cells share.
    [InlineData(false, "#./##", 14)]
    public void A_border_has_a_part_for_each_edge_and_corner_of_its_cells(
        bool dontConnectDiagonalSlots,
        string cells,
        int quads
    )
    {
        using HeadlessHost host = new();
        TilesBorderRenderer border = new() { dontConnectDiagonalSlots = dontConnectDiagonalSlots };
        _ = new SceneObject("Border") { Components = [border] };

        border.ShowBorderOnLevel(Level(cells));

        Assert.Equal(quads * 4, border.meshRenderer.Mesh!.Vertices.Count);
        border.ShowBorderOnLevel(Level(cells));
        Assert.Equal(quads * 6, border.meshRenderer.Mesh.Triangles.Count);
    }

    [Fact]
    public void An_inset_tile_also_keeps_its_distance_from_a_hole_at_its_corner()
    {
        using HeadlessHost host = new();
        TilesBorderRenderer tiles = new() { dontConnectDiagonalSlots = true, borderOffset = 0.1f };
        _ = new SceneObject("Tiles") { Components = [tiles] };

        tiles.ShowSlotsOnLevel(Level("##./###/.##"));

        float area = 0;
        List<Vector3> corners = tiles.meshRenderer.Mesh!.Vertices;
        for (int i = 0; i < corners.Count; i += 4)
        {
            area += (corners[i + 2].X - corners[i].X) * (corners[i + 2].Y - corners[i].Y);
        }

        // The area of seven cells, minus a rim of 0.1 along twelve sides, whose six corners of 0.01 count only once,
        // and minus two notches of 0.01.
        Assert.Equal(7 - 1.2f + 0.06f - 0.02f, area, 3);
    }

    [Fact]
    public void An_outline_takes_the_first_picture_whose_conditions_hold()
    {
        using HeadlessHost host = new();
        BorderTilemap.TilePiece Piece(int column, params BorderTilemap.TilePiece.Condition[] conditions) =>
            new()
            {
                rowColumnInTileMap = new IntVector2(column, 1),
                positions = [new() { position = TilePosition.TopLeft, conditions = conditions }],
            };
        BorderTilemap tilemap = new()
        {
            material = new Material(),
            uvSize = new Vector2(0.25f),
            tiles =
            [
                Piece(
                    2,
                    new BorderTilemap.TilePiece.Condition(IntVector2.up, BorderTilemap.TilePiece.ConditionEnum.Empty)
                ),
                Piece(0),
            ],
        };
        BorderTilemapRenderer outline = new() { tilemap = tilemap };
        _ = new SceneObject("Outline") { Components = [outline] };

        outline.ShowBorder(new LevelDefinitionTilesSlotsProvider(Level("#/#")));

        List<Vector2> uv = outline.meshRenderer.Mesh!.Uv;
        Assert.Equal(8, uv.Count);
        Assert.Equal(new Vector2(0.0025f, 0.2525f), uv[0]); // A hundredth is cut off at each edge of a picture.
        Assert.Equal(new Vector2(0.5025f, 0.2525f), uv[4]);
        Assert.Equal(0.7475f, uv[6].X, 4);
    }

    [Theory]
    // A cell, four edges and four outer corners.
    [InlineData("#", 9)]
    // Three cells, eight edges, five outer corners, and the upper half of an inner corner.
    [InlineData("#./##", 17)]
    public void Tiles_and_their_rim_come_in_one_mesh_with_a_mask_for_each_corner(string cells, int quads)
    {
        using HeadlessHost host = new();
        host.Assets.Put("VxMatch3.LevelDB", new LevelDB { levels = [Level(cells)] });
        TilesRenderer tiles = new SceneObject("Tiles").Add<TilesRenderer>();

        tiles.ShowLevel();
        tiles.ShowLevel();

        List<Vector3> corners = tiles.meshRenderer.Mesh!.Vertices;
        Assert.Equal((4 * quads, 4 * quads), (corners.Count, tiles.uv1Buffer.Count));
        Assert.Equal(-(cells.Split('/').Length / 2f) - 0.25f, corners.Min(static corner => corner.X));
        Assert.Equal(0.206875f, tiles.uv1Buffer[0].X, 6); // The left edge of the solid mask.
    }

    [Fact]
    public void The_outlines_of_grass_shrink_with_the_grass_and_disappear_with_its_last_cell()
    {
        using HeadlessHost host = new();
        LevelDefinition level = TestLevels.Read(
            "level: l\nmoves: 9\ngoal: Chip Red 99\nburied: 0,0 1x2 Vertical\nboard:\n...B\n....\n\nslate:\n2...\n23.."
        );
        using HeadlessStage stage = new(new Match3GameParams { level = level });
        TilesBorderRenderer tiles = new SceneObject("Tiles").Add<TilesBorderRenderer>();
        TilesBorderRenderer border = new SceneObject("Border").Add<TilesBorderRenderer>();
        ColorSlotsBorderRenderer slates = new() { slotsRenderer = [tiles], borderRenderer = [border] };
        BubblesBoxFloorRenderer floor = new()
        {
            useHole = true,
            holeRenderer = Outline(),
            level1Renderer = Outline(),
            level2Renderer = Outline(),
        };

        Assert.Equal([3, 2, 3, 3], CellsShown());
        SlateAt(1, 0).Init(1);
        Assert.Equal([3, 2, 3, 2], CellsShown());
        SlateAt(1, 0).RemoveFromGame();
        Assert.Equal([2, 2, 2, 2], CellsShown());
        Assert.Equal(10 * 4, border.meshRenderer.Mesh!.Vertices.Count);
        SlateAt(0, 0).RemoveFromGame();
        SlateAt(0, 1).RemoveFromGame();
        Assert.Equal([0, 2, 0, 0], CellsShown());
        Assert.False(border.Object.ActiveSelf || floor.level1Renderer.Object.ActiveSelf);

        SlotColorSlate SlateAt(int x, int y) => stage.game.GetSlot(new(x, y))!.GetSlotComponent<SlotColorSlate>()!;

        // Counts the cells drawn as grass, as a hole, and as soil of level 1 and 2.
        int[] CellsShown()
        {
            slates.DisplayChocolate(stage.game);
            floor.Render(stage.game);
            QuadMeshRenderer[] all = [tiles, floor.holeRenderer, floor.level1Renderer, floor.level2Renderer];
            return Array.ConvertAll(all, static renderer => renderer.meshRenderer.Mesh!.Vertices.Count / 4);
        }

        // Draws one rectangle for each cell.
        static BorderTilemapRenderer Outline() =>
            new SceneObject("Outline").Add(
                new BorderTilemapRenderer
                {
                    tilemap = new BorderTilemap { material = new Material(), tiles = [new() { positions = [new()] }] },
                }
            );
    }

    private static LevelDefinition Level(string cells)
    {
        string[] rows = cells.Split('/');
        LevelDefinition level = new();
        level.size = new LevelDefinition.Size { width = rows[0].Length, height = rows.Length };
        level.EnsureSizeAndInit();
        foreach (LevelDefinition.SlotDefinition slot in level.slots)
        {
            bool isCell = rows[rows.Length - 1 - slot.position.y][slot.position.x] == '#';
            slot.slotType = isCell ? SlotType.PlayingSpace : SlotType.Empty;
        }

        return level;
    }
}
