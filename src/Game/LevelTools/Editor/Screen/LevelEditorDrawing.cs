using System.Numerics;
using Corvella.Engine;

namespace VxMatch3;

/// <summary>The drawn board under the pointer: a press uses the chosen tool, and painting goes on while it moves.</summary>
internal sealed partial class LevelEditorDrawing(LevelEditorVisualizer editor) : PointerTarget
{
    /// <summary>What <see cref="Tool.Drops"/> puts into a cell: some generators have rules of their own.</summary>
    private LevelDefinition.GeneratorSettings pickedGenerator = new();

    /// <summary>What a press does.</summary>
    public enum Tool
    {
        Paint,
        Pick,
        Bury,
        Monster,
        Drops,
    }

    /// <summary>The cell that is being painted.</summary>
    public LevelDefinition.SlotDefinition Brush { get; private set; } = new() { slotType = SlotType.PlayingSpace };

    public Tool Chosen { get; set; }

    /// <summary>The pointer is about to change the level.</summary>
    public Action? Changing { get; set; }

    /// <summary>The level changed under the pointer.</summary>
    public Action? Changed { get; set; }

    /// <summary>Forgets all traits of the painted cell.</summary>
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

    /// <summary>A quick pointer jumps over cells: they are painted as well.</summary>
    protected override void OnDrag(PointerEvent pointer)
    {
        const int Points = 16;
        Vector3 from = pointer.Camera.ScreenToWorld(pointer.LastPosition);
        for (int i = 1; i <= Points; i++)
        {
            Use(Vector3.Lerp(from, pointer.WorldPosition, (float)i / Points));
        }
    }

    /// <summary>Shows what a press would paint, where the mouse is.</summary>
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

    /// <summary>What drops into a cell isn't the brush's: it stays, and a level that drops from the top goes on to do so.</summary>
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
