namespace VxMatch3;

/// <summary>Grass under the piece of a cell.</summary>
public sealed class SlotColorSlate : SlotComponent
{
    public int level = 1;

    public void Init(int level) => this.level = level;
}
