namespace Corvella.Payments;

/// <summary>A field that a payment provider wants the player to fill in.</summary>
public sealed class FormField
{
    public string? key;
    public string? type;
    public string? title;
    public string? placeholder;
}
