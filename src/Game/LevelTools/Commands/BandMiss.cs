namespace VxMatch3;

/// <summary>Why a stage is too hard or too easy for its position in the list of stages.</summary>
/// <param name="Reason">The reason, in a few words.</param>
/// <param name="IsSure">Whether there were enough games to rule out chance.</param>
public sealed record BandMiss(string Reason, bool IsSure)
{
    public override string ToString() => IsSure ? Reason : $"perhaps {Reason}";
}
