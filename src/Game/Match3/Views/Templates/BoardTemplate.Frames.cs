using System.Numerics;
using Corvella.Engine;
using Difficulty = VxMatch3.Match3StagesDB.Stage.Difficulty;

namespace VxMatch3;

/// <content>Creates the parts that cover many cells: tiles, frames and outlines.</content>
public static partial class BoardTemplate
{
    private static readonly Color BeltFloorColor = Color.FromHex("#1B2352B0");

    /// <summary>
    /// Creates the frame around the board. Its border is wider than the visible line; the rest is transparent.
    /// </summary>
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
            Components = [RendererOf(BoardPictures.Get("board/board-frame"), Color.White, BoardOrder.Frame), frame],
        };
        return frame;
    }

    /// <summary>Creates the blanket under baskets that stand side by side.</summary>
    private static ChocolateBorderRenderer PicnicBlanket() =>
        new()
        {
            slotsRenderer = Tiles(
                "Blanket",
                BoardOrder.Blanket,
                BoardPictures.Get("board/blanket"),
                Color.White,
                inset: 0.06f
            ),
            borderRenderer = Hem("Blanket's hem", "board/blanket-hem", BoardOrder.BlanketHem),
        };

    /// <summary>
    /// Creates the ground that joins neighbouring slates. It is paler under thick slates, and shows the burrows of
    /// buried rabbits.
    /// </summary>
    private static HiddenElementBorderRenderer SlateGround()
    {
        BorderTilemapRenderer thick = Outline("Ground of thick slates", "board/ground-set", BoardOrder.SlateGround);
        thick.tilemap.material.Adjustment = ColorAdjustment.Neutral with { Brightness = 1.5f };
        return new()
        {
            level1Renderer = Outline("Ground of slates", "board/ground-set", BoardOrder.SlateGround),
            level2Renderer = thick,
            holeRenderer = Outline("Burrows", "board/hole-rim-set", BoardOrder.SlateGround),
            useHole = true,
        };
    }

    /// <summary>Creates a line just inside the outline of a group of cells.</summary>
    internal static TilesBorderRenderer Hem(string name, string picture, int order)
    {
        TilesBorderRenderer hem = new()
        {
            borderSize = 0.6f,
            borderOffset = 0.41f,
            isSqueezed = false,
            dontConnectDiagonalSlots = true,
        };
        _ = new SceneObject(name) { Components = [RendererOf(BoardPictures.Get(picture), Color.White, order), hem] };
        return hem;
    }

    /// <summary>
    /// Adds the parts that keep the cells of a lesson's move bright, with a frame, while the screen is dark.
    /// </summary>
    private static void AddHighlighter(Match3Game.TutorialSlotHighlighter highlighter, SceneObject container)
    {
        highlighter.tilesMaskRenderer = Tiles("Highlighted tiles", BoardOrder.Texts, sprite: null, Color.White);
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
                RendererOf(BoardPictures.Get("board/hint-frame"), Color.White, BoardOrder.Hints),
                new TilesBorderRenderer
                {
                    borderSize = 0.6f,
                    borderOffset = 0.33f,
                    isSqueezed = false,
                    dontConnectDiagonalSlots = true,
                },
            ],
        };

    /// <summary>Gives the frame another colour for each difficulty.</summary>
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

    internal static TilesBorderRenderer Tiles(string name, int order, Sprite? sprite, Color color, float inset = 0)
    {
        TilesBorderRenderer tiles = new() { dontConnectDiagonalSlots = inset > 0, borderOffset = inset };
        MeshRenderer renderer = RendererOf(sprite, color, order);

        // Leaves out the picture's edge, which would show as a thin line between the tiles.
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

    private static MeshRenderer RendererOf(Sprite? sprite, Color color, int order) =>
        new()
        {
            Material = new Material { Sprite = sprite, Color = color },
            SortingOrder = order,
        };
}
