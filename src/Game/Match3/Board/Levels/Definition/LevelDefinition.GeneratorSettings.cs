namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>Whether a cell generates pieces, and which.</summary>
    public sealed class GeneratorSettings
    {
        public bool isGeneratorOn;
        public bool generateOnlyBunnies;
        public int maxFallingElementsToGenerate;
        public int chipTag;

        /// <summary>Index into the level's own generator tables, -1 for none.</summary>
        public int slotGeneratorSetupIndex = -1;

        /// <summary>Whether the generator has no special settings.</summary>
        public bool isPlain =>
            !generateOnlyBunnies && maxFallingElementsToGenerate == 0 && chipTag == 0 && slotGeneratorSetupIndex < 0;

        public GeneratorSettings Clone() => (GeneratorSettings)MemberwiseClone();
    }
}
