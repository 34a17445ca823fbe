namespace VxMatch3;

/// <summary>A rock that fills its cell and takes several hits.</summary>
public sealed class RockBlocker : SlotComponent
{
    public InitArguments initArguments;
    public int level;

    public void Init(InitArguments initArguments)
    {
        this.initArguments = initArguments;
        level = initArguments.level;
    }

    public record struct InitArguments(int level, bool cancelsSnow, int sortingOrder);
}
