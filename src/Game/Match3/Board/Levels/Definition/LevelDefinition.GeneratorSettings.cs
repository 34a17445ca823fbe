namespace VxMatch3;

public sealed partial class LevelDefinition
{
    /// <summary>Whether and what a cell generates.</summary>
    public sealed class GeneratorSettings
    {
        public bool isGeneratorOn;
        public bool generateOnlyBunnies;
        public int maxFallingElementsToGenerate;
        public int chipTag;

        /// <summary>Index into the level's own generator tables, -1 for none.</summary>
        public int slotGeneratorSetupIndex = -1;

        /// <summary>Whether it makes what all generators make.</summary>
        public bool isPlain =>
            !generateOnlyBunnies && maxFallingElementsToGenerate == 0 && chipTag == 0 && slotGeneratorSetupIndex < 0;

        public GeneratorSettings Clone() => (GeneratorSettings)MemberwiseClone();
    }
}
