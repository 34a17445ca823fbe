using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>
/// Handles presses on the drawn board. A press uses the chosen tool; the tool Paint also paints while the pointer
/// moves.
/// </summary>
internal sealed partial class LevelEditorDrawing(LevelEditorVisualizer editor) : PointerTarget
{
    /// <summary>
    /// The generator that <see cref="Tool.Drops"/> puts into a cell, copied from the last picked cell.
    /// </summary>
    private LevelDefinition.GeneratorSettings pickedGenerator = new();

    /// <summary>The tools.</summary>
    public enum Tool
    {
        Paint,
        Pick,
        Bury,
        Monster,
        Drops,
    }

    /// <summary>The cell that the tool Paint copies into the level.</summary>
    public LevelDefinition.SlotDefinition Brush { get; private set; } = new() { slotType = SlotType.PlayingSpace };

    public Tool Chosen { get; set; }

    /// <summary>Called before the pointer changes the level.</summary>
    public Action? Changing { get; set; }

    /// <summary>Called after the pointer has changed the level.</summary>
    public Action? Changed { get; set; }

    /// <summary>Starts with a new brush of this type.</summary>
    public void StartBrush(SlotType slotType)
    {
        Brush = new LevelDefinition.SlotDefinition { slotType = slotType };
        Chosen = Tool.Paint;
    }

    public void Change(Action<LevelDefinition.SlotDefinition> change)
    {
        Brush.slotType = SlotType.PlayingSpace;
        change(Brush);
        Chosen = Tool.Paint;
    }

    protected override bool TakesDrags => Chosen == Tool.Paint;

    protected override float DragThreshold => 0;

    protected override void OnPointerDown(PointerEvent pointer)
    {
        Changing?.Invoke();
        Use(pointer.WorldPosition);
    }

    /// <summary>Uses the tool on the pointer's whole way, since a quick pointer jumps over cells.</summary>
    protected override void OnDrag(PointerEvent pointer)
    {
        const int Points = 16;
        Vector3 from = pointer.Camera.ScreenToWorld(pointer.LastPosition);
        for (int i = 1; i <= Points; i++)
        {
            Use(Vector3.Lerp(from, pointer.WorldPosition, (float)i / Points));
        }
    }

    /// <summary>Shows at the mouse what a press would paint.</summary>
    protected override void Update()
    {
        IReadOnlyList<PointerState> pointers = Host.Current.Input.Pointers;
        if (Chosen != Tool.Paint || pointers.Count == 0 || Camera.Main is not { } camera)
        {
            editor.HideMarker();
            return;
        }

        Vector3 mouse = camera.ScreenToWorld(pointers[0].Position);
        if (editor.IsWorldToPositionOnBoard(mouse))
        {
            Brush.position = editor.WorldToBoardPosition(mouse);
            editor.ShowMarker(Brush);
        }
        else
        {
            editor.HideMarker();
        }
    }

    private void Use(Vector3 pointer)
    {
        LevelDefinition level = editor.level!;
        if (Chosen == Tool.Drops && editor.GetGeneratorSetupHit(pointer) is { isHit: true } hit)
        {
            ChangeDrop(level.generatorSetups[hit.generatorSetupIndex], hit.generatorSetupChipIndex);
            Changed?.Invoke();
        }
        else if (editor.IsWorldToPositionOnBoard(pointer))
        {
            Use(level, editor.WorldToBoardPosition(pointer));
            Changed?.Invoke();
        }
    }

    private void Use(LevelDefinition level, IntVector2 position)
    {
        switch (Chosen)
        {
            case Tool.Paint:
                Paint(level, position);
                break;
            case Tool.Pick:
                Brush = level.GetSlot(position)!.Clone();
                pickedGenerator = Brush.generatorSettings;
                Brush.generatorSettings = new LevelDefinition.GeneratorSettings();
                Chosen = Tool.Paint;
                break;
            case Tool.Bury:
                Bury(level.burriedElements.elements, position);
                break;
            case Tool.Monster:
                PutMonster(level.monsterElements.elements, position);
                break;
            case Tool.Drops:
                PutDrops(level, position);
                break;
        }
    }

    /// <summary>
    /// Paints a cell. Its generator stays. If pieces drop from the top of the level, they still do afterwards.
    /// </summary>
    private void Paint(LevelDefinition level, IntVector2 position)
    {
        bool isDroppingFromTop = level.IsDroppingFromTop();
        LevelDefinition.SlotDefinition painted = Brush.Clone();
        painted.generatorSettings =
            painted.slotType == SlotType.Empty ? new() : level.GetSlot(position)!.generatorSettings;
        editor.SetSlot(position, painted);
        if (isDroppingFromTop)
        {
            level.DropFromTop();
        }
    }
}
