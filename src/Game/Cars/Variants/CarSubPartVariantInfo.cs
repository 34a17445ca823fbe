namespace Corvella.Cars;

/// <summary>Which choice a look stands for.</summary>
public sealed class CarSubPartVariantInfo
{
    public string groupName { get; set; } = "";

    /// <summary>Its place among the looks of its piece.</summary>
    public int index { get; set; }
}
