using Corvella.Engine;

namespace Corvella.Payments;

/// <content>
/// The game doesn't use these: only the player fills a field, and the form chooses its check (<see cref="Check"/>).
/// </content>
public sealed partial class NoticeInputField
{
    /// <summary>Sets the field's text, unless the new text is empty.</summary>
    public void SetValue(string? text)
    {
        if (!string.IsNullOrEmpty(text))
        {
            Value = text;
        }
    }

    public void SetPlaceholderText(string text) => inputField.Placeholder?.Get<Label>()?.Text = text;

    /// <summary>Checks a mail address or a name. Returns false for fields of any other kind.</summary>
    public bool CheckModeValue() =>
        Mode switch
        {
            NIFType.Email => Check(FieldChecks.CheckEmail),
            NIFType.EnName => Check(FieldChecks.CheckFirstName),
            _ => false,
        };
}
