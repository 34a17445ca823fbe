namespace VxMatch3;

/// <summary>The schedule of falling pickups that drop in after the placed ones have been rescued.</summary>
public sealed class ExtraFallingElements
{
    public List<ExtraFallingElement> fallingElementsList = [];

    public ExtraFallingElements Clone() =>
        new() { fallingElementsList = fallingElementsList.ConvertAll(e => e.Clone()) };

    /// <summary>When one extra pickup may drop.</summary>
    public sealed class ExtraFallingElement
    {
        public int minMovesBeforeActive;
        public int minCreatedChipsBeforeReactivate;

        public ExtraFallingElement Clone() => (ExtraFallingElement)MemberwiseClone();
    }
}
