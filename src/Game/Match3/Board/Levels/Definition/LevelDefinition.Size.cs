namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>Width and height of a level in cells.</summary>
    public sealed class Size
    {
        public int width = 12;
        public int height = 12;

        public Size Clone() => new() { width = width, height = height };
    }
}
