namespace VxMatch3;

/// <summary>Why a stage doesn't seem to be as hard as its place on the road asks.</summary>
/// <param name="Reason">In a few words.</param>
/// <param name="IsSure">False when so few games could have come out so by chance.</param>
public sealed record BandMiss(string Reason, bool IsSure)
{
    public override string ToString() => IsSure ? Reason : $"perhaps {Reason}";
}
