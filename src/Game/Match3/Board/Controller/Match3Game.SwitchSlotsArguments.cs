namespace VxMatch3;

public sealed partial class Match3Game
{
    /// <summary>A swap that the player asks for, with the effects that the drag preview has already shown.</summary>
    public struct SwitchSlotsArguments
    {
        public IntVector2 pos1;
        public IntVector2 pos2;
        public bool instant;
        public List<LightingBolt>? bolts;

        /// <summary>How long the drag preview ran, in seconds.</summary>
        public float affectorDuration;

        /// <summary>Whether the preview has already exchanged the two pieces.</summary>
        public bool isAlreadySwitched;
        public InputAffectorExport? affectorExport_;

        public InputAffectorExport affectorExport => affectorExport_ ??= new InputAffectorExport();

        public readonly void Clear() => affectorExport_?.Clear();
    }
}
