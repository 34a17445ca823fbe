using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <content>The cell that is being painted, and all that can be changed about it.</content>
public sealed partial class LevelEditorScreen
{
    private const int BrushesInRow = 11;
    private const float BrushSize = 94;

    private SceneObject CreatePalette()
    {
        SceneObject preview = LevelEditorSlot.Create();
        preview.Get<UiBox>()!.AnchoredPosition = new Vector2(-470, 300);
        LevelEditorSlot slot = preview.Get<LevelEditorSlot>()!;
        return Ui.Node(
            "Cells",
            UiBox.Fill(10),
            preview,
            new EachStep(() => slot.Init(Level, drawing.Brush)),
            Button("No cell", UiBox.TopLeft(190, 80, 130, 20), () => drawing.StartBrush(SlotType.Empty)),
            Button("Plain", UiBox.TopLeft(150, 80, 325, 20), () => drawing.StartBrush(SlotType.PlayingSpace)),
            Array.ConvertAll(Enum.GetValues<LevelEditorDrawing.Tool>(), CreateTool),
            LevelEditorBrush.All.Select(CreateBrush).ToArray()
        );
    }

    private SceneObject CreateTool(LevelEditorDrawing.Tool tool)
    {
        UiBox place = UiBox.TopRight(110, 80, 460 - ((int)tool * 113), 20);
        SceneObject button = Button(tool.ToString(), place, () => drawing.Chosen = tool);
        Image ground = button.Get<Image>()!;
        button.Add(new EachStep(() => ground.Color = Color.White.WithAlpha(drawing.Chosen == tool ? 1 : 0.5f)));
        return button;
    }

    private SceneObject CreateBrush(LevelEditorBrush brush, int index)
    {
        int column = index % BrushesInRow;
        int row = index / BrushesInRow;
        SceneObject[] title =
            brush.Title.Length > 0
                ? [Looks.Text(brush.Title, TextStyles.OnColor(26, Palette.Dusk), UiBox.BottomBar(30))]
                : [];
        return Ui.Node(
            brush.Picture,
            UiBox.TopLeft(BrushSize, BrushSize, 8 + (column * (BrushSize + 2)), 130 + (row * (BrushSize + 8))),
            new Button(() => drawing.Change(brush)),
            new Image("ui/white") { Color = Color.White.WithAlpha(0.15f) },
            Looks.Icon(brush.Picture, UiBox.Fill(8)),
            title
        );
    }
}
