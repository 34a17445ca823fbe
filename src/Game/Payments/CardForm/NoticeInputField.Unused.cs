using Corvella.Engine;

namespace Corvella.Payments;

/// <content>
/// The game doesn't use these: the player fills a field, and its form says by what it is checked (<see cref="Check"/>).
/// </content>
public sealed partial class NoticeInputField
{
    /// <summary>An empty text leaves the field as it is.</summary>
    public void SetValue(string? text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            Value = text;
        }
    }

    public void SetPlaceholderText(string text) => inputField.Placeholder?.Get<Label>()?.Text = text;

    /// <summary>Only a mail address and a name have a check of their mode; all else fails.</summary>
    public bool CheckModeValue() =>
        Mode switch
        {
            NIFType.Email => Check(FieldChecks.CheckEmail),
            NIFType.EnName => Check(FieldChecks.CheckFirstName),
            _ => false,
        };
}
