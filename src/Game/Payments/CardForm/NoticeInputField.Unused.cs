using Corvella.Engine;

namespace Corvella.Payments;

/// <content>Methods that the game doesn't use.</content>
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

    /// <summary>Checks a mail address or a first name. Returns false for other kinds of text.</summary>
    public bool CheckModeValue() =>
        Mode switch
        {
            NIFType.Email => Check(FieldChecks.CheckEmail),
            NIFType.EnName => Check(FieldChecks.CheckFirstName),
            _ => false,
        };
}
