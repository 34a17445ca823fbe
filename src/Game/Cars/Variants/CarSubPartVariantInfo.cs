namespace Corvella.Cars;

/// <summary>The variation to which a piece's variant belongs.</summary>
public sealed class CarSubPartVariantInfo
{
    public string groupName { get; set; } = "";

    /// <summary>The variation's index in its group. The variant has the same index in its piece.</summary>
    public int index { get; set; }
}
