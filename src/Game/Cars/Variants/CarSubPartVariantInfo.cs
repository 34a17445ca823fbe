namespace Corvella.Cars;

/// <summary>The variation that a look of a piece belongs to.</summary>
public sealed class CarSubPartVariantInfo
{
    public string groupName { get; set; } = "";

    /// <summary>The look's index among the looks of its piece, and the variation's index in its group.</summary>
    public int index { get; set; }
}
