namespace VxMatch3;

/// <summary>The gingerbread men that drop during play, each after an earlier man has left the board.</summary>
public sealed class ExtraFallingElements
{
    public List<ExtraFallingElement> fallingElementsList = [];

    public ExtraFallingElements Clone() =>
        new() { fallingElementsList = fallingElementsList.ConvertAll(e => e.Clone()) };

    /// <summary>When one gingerbread man drops.</summary>
    public sealed class ExtraFallingElement
    {
        public int minMovesBeforeActive;

        /// <summary>How many pieces the generator must have made since its last man, including him.</summary>
        public int minCreatedChipsBeforeReactivate;

        public ExtraFallingElement Clone() => (ExtraFallingElement)MemberwiseClone();
    }
}
