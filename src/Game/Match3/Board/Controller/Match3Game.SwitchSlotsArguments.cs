namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>A swap as the input asks for it, with what the drag has already shown.</summary>
    public struct SwitchSlotsArguments
    {
        public IntVector2 pos1;
        public IntVector2 pos2;
        public bool instant;
        public List<LightingBolt>? bolts;

        /// <summary>Seconds that the drag preview ran.</summary>
        public float affectorDuration;

        /// <summary>The preview has already exchanged the two pieces.</summary>
        public bool isAlreadySwitched;
        public InputAffectorExport? affectorExport_;

        public InputAffectorExport affectorExport => affectorExport_ ??= new InputAffectorExport();

        public readonly void Clear() => affectorExport_?.Clear();
    }
}
