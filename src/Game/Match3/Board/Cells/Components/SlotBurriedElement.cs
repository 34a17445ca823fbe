namespace VxMatch3;

/// <summary>The part of a buried element that lies under one cell.</summary>
public sealed class SlotBurriedElement : SlotComponent
{
    public LevelDefinition.BurriedElement? elementDefinition;

    public void Init(LevelDefinition.BurriedElement elementDefinition) => this.elementDefinition = elementDefinition;
}
