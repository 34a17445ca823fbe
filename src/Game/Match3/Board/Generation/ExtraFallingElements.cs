namespace VxMatch3;

/// <summary>
/// The falling pickups that generators add during play, each after an earlier one has been collected.
/// </summary>
public sealed class ExtraFallingElements
{
    public List<ExtraFallingElement> fallingElementsList = [];

    public ExtraFallingElements Clone() =>
        new() { fallingElementsList = fallingElementsList.ConvertAll(e => e.Clone()) };

    /// <summary>The conditions for one extra pickup.</summary>
    public sealed class ExtraFallingElement
    {
        public int minMovesBeforeActive;

        /// <summary>How many pieces a generator must make between two extra pickups.</summary>
        public int minCreatedChipsBeforeReactivate;

        public ExtraFallingElement Clone() => (ExtraFallingElement)MemberwiseClone();
    }
}
