namespace VxMatch3;

/// <summary>The colours of the first pieces that one generator cell makes, in order.</summary>
public sealed class GeneratorSetup
{
    public IntVector2 position;
    public List<GeneratorChipSetup> chips = [];

    public GeneratorSetup Clone() => new() { position = position, chips = chips.ConvertAll(c => c.Clone()) };

    /// <summary>One scripted piece.</summary>
    public sealed class GeneratorChipSetup
    {
        public ItemColor itemColor;

        public GeneratorChipSetup Clone() => new() { itemColor = itemColor };
    }
}
