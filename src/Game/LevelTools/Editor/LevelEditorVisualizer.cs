using System.Numerics;
using Corvella.Engine;
using Corvella.Framework;

namespace VxMatch3;

/// <summary>Shows the current level as a drawing that can be edited, and plays it.</summary>
public sealed partial class LevelEditorVisualizer : Component, Match3GameListener
{
    private readonly ComponentPool slotPool = new() { template = LevelEditorSlot.Create };
    private readonly ComponentPool burriedElementPool = new() { template = LevelEditorBurriedElement.Create };
    private readonly ComponentPool monsterElementPool = new() { template = LevelEditorMonster.Create };
    private readonly ComponentPool generatorSetupPool = new() { template = LevelEditorGeneratorSetup.Create };
    private SceneObject markerSlot = LevelEditorSlot.Create();
    private (long VersionIndex, string? Name, Vector2 Space) drawnState;

    /// <summary>The name of the list of levels; empty for the game's own list.</summary>
    public string levelDBName { get; set; } = "";

    /// <summary>The levels of the edited folder; null for those of <see cref="levelDBName"/>.</summary>
    public LevelDB? ownLevels { get; init; }

    /// <summary>The space for the drawing.</summary>
    public required UiBox container { get; init; }

    /// <summary>The parent of all widgets, scaled so that the whole level fits into <see cref="container"/>.</summary>
    public required UiBox innerContainer { get; init; }

    public LevelDB? levelDB => ownLevels ?? NamedLevels;

    private LevelDB? NamedLevels =>
        string.IsNullOrEmpty(levelDBName) ? LevelDB.instance : LevelDB.NamedInstance(levelDBName);

    public string levelName
    {
        get => levelDB?.currentLevelName ?? "";
        set
        {
            if (levelDB is { } list)
            {
                list.currentLevelName = value;
                Host.Current.Log.Info($"Changed level Name {value}");
            }
        }
    }

    /// <summary>The level named <see cref="levelName"/>, or else the first level.</summary>
    public LevelDefinition? level => levelDB?.Get(levelName) ?? levelDB?.levels.FirstOrDefault();

    public void ShowLevel(LevelDefinition level)
    {
        drawnState = StateOf(level);
        level.EnsureSizeAndInit();
        FitIntoContainer(level);
        ShowSlots(level);
        ShowElements(level);
        ShowGenerators(level);
    }

    /// <summary>Draws the current level again after a change.</summary>
    public void Refresh()
    {
        if (level is { } current)
        {
            ShowLevel(current);
        }
    }

    /// <summary>Shows a small preview of the brush, at the brush's position.</summary>
    public void ShowMarker(LevelDefinition.SlotDefinition slotDefinition)
    {
        LevelDefinition current = level!;
        markerSlot.Get<LevelEditorSlot>()!.Init(current, slotDefinition);
        markerSlot.Get<UiBox>()!.AnchoredPosition = GetLocalPosition(current, slotDefinition.position);
        markerSlot.SetActive(true);
    }

    public void HideMarker() => markerSlot.SetActive(false);

    /// <summary>Unused: replaces all widgets with new ones, and draws the level again.</summary>
    public void ClearPools()
    {
        slotPool.DestroyObjectsFromPool();
        burriedElementPool.DestroyObjectsFromPool();
        monsterElementPool.DestroyObjectsFromPool();
        generatorSetupPool.DestroyObjectsFromPool();
        SceneObject old = markerSlot;
        markerSlot = LevelEditorSlot.Create();
        markerSlot.SetParent(old.Parent);
        markerSlot.LocalPosition = old.LocalPosition;
        markerSlot.LocalScale = old.LocalScale;
        markerSlot.SetActive(old.ActiveSelf);
        old.Destroy();
        Refresh();
    }

    protected override void Wake()
    {
        SceneObject widgets = Ui.Node("Level", UiBox.Middle(0, 0));
        widgets.SetParent(innerContainer.Object);
        markerSlot.SetParent(innerContainer.Object);
        markerSlot.LocalScale = new Vector3(0.5f, 0.5f, 1);
        slotPool.parent = widgets;
        burriedElementPool.parent = widgets;
        monsterElementPool.parent = widgets;
        generatorSetupPool.parent = widgets;
    }

    protected override void Update()
    {
        if (level is { } current && drawnState != StateOf(current))
        {
            ShowLevel(current);
        }

        test.Update();
    }

    protected override void OnDestroy() => test.StopTesting();

    private (long, string?, Vector2) StateOf(LevelDefinition level) => (level.versionIndex, level.name, container.Size);

    private void ShowSlots(LevelDefinition level)
    {
        slotPool.Clear();
        foreach (LevelDefinition.SlotDefinition slot in level.slots)
        {
            LevelEditorSlot widget = slotPool.Next<LevelEditorSlot>()!;
            widget.Init(level, slot);
            widget.Object.Get<UiBox>()!.AnchoredPosition = GetLocalPosition(level, slot.position);
        }

        slotPool.HideNotUsed();
    }

    private void ShowElements(LevelDefinition level)
    {
        burriedElementPool.Clear();
        foreach (LevelDefinition.BurriedElement element in level.burriedElements.elements)
        {
            burriedElementPool.Next<LevelEditorBurriedElement>()!.Init(this, level, element);
        }

        burriedElementPool.HideNotUsed();
        monsterElementPool.Clear();
        foreach (LevelDefinition.MonsterElement monster in level.monsterElements.elements)
        {
            monsterElementPool.Next<LevelEditorMonster>()!.Init(this, level, monster);
        }

        monsterElementPool.HideNotUsed();
    }

    private void ShowGenerators(LevelDefinition level)
    {
        generatorSetupPool.Clear();
        for (int i = 0; i < level.generatorSetups.Count; i++)
        {
            GeneratorSetup setup = level.generatorSetups[i];
            if (IsShown(level, setup))
            {
                LevelEditorGeneratorSetup widget = generatorSetupPool.Next<LevelEditorGeneratorSetup>()!;
                widget.Init(setup, GetStartPositionForGeneratorSetup(i));
            }
        }

        generatorSetupPool.HideNotUsed();
    }
}
