using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>A field of a form, with its title above it, and a mark and a message that say whether it is right.</summary>
public sealed partial class NoticeInputField : BaseCell
{
    private readonly Sprite? plain = Picture("field");
    private readonly Sprite? focused = Picture("field-focused");
    private readonly Sprite? wrong = Picture("field-wrong");
    private int lastLength;

    public NoticeInputField(TextField inputField, string title, NIFType mode)
        : base(inputField.Object)
    {
        (this.inputField, Mode, noticePanel) = (inputField, mode, new NoticePanel(Object));
        inputField.Changed = _ => OnChanged();
        inputField.Filter = Accepts;
        inputField.Spelling = mode switch
        {
            NIFType.Email => char.ToLowerInvariant,
            NIFType.InviteCode => char.ToUpperInvariant,
            _ => null,
        };
        LimitLength = mode switch
        {
            NIFType.CardNumber => 23,
            NIFType.CreditDate => 7,
            NIFType.CVC => 4,
            NIFType.ZipCodeUS => 5,
            NIFType.Email => 254,
            _ => 64,
        };
        Looks
            .Text(title, TextStyles.OnCream(42) with { AlignX = 0 }, UiBox.TopLeft(600, 56, right: 12, down: -54))
            .SetParent(Object);
    }

    public TextField inputField { get; }

    public NoticePanel noticePanel { get; }

    public NIFType Mode { get; }

    /// <summary>Any change takes the notice away; off for a form that checks while the player types.</summary>
    public bool InputClearNotice { get; init; } = true;

    /// <summary>The text has changed, and is in shape again.</summary>
    public Action? Changed { get; set; }

    public string Value
    {
        get => inputField.Text;
        set
        {
            inputField.Text = value;
            OnChanged();
        }
    }

    /// <summary>Despite its name it tells of a change as <see cref="Value"/> does.</summary>
    public string ValueNoNotify
    {
        get => Value;
        set => Value = value;
    }

    public int LimitLength
    {
        get => inputField.MaxLength;
        set => inputField.MaxLength = value;
    }

    public bool ReadOnly
    {
        get => inputField.IsReadOnly;
        set => inputField.IsReadOnly = value;
    }

    public string ToCardNumber => Value.Replace(" ", "");

    public string Base64Number => CreditCard.Encrypt(ToCardNumber);

    /// <summary>Shows what is wrong with the text, if anything is.</summary>
    /// <param name="check">One of <see cref="FieldChecks"/>.</param>
    /// <param name="showR">A text that passes gets its mark too.</param>
    public bool Check(Func<string, string?> check, bool showR = false)
    {
        string? message = check(Value);
        if (message is not null)
        {
            noticePanel.SetW(message);
        }
        else if (showR)
        {
            noticePanel.SetR("");
        }

        return message is null;
    }

    /// <summary>Shows by its rim whether it is wrong, or has the keyboard.</summary>
    public void ShowGround() =>
        Object.Get<Image>()!.Sprite =
            inputField.HasFocus ? focused
            : noticePanel.ShowsWrong ? wrong
            : plain;

    private static Sprite? Picture(string name) => Host.Current.Assets.Load<Sprite>("ui/" + name);

    private bool Accepts(char c) =>
        Mode switch
        {
            NIFType.Email => HelperFuncs.IsEmailChar(c),
            NIFType.CardNumber => HelperFuncs.IsCardNumberChar(c),

            // The stroke comes by itself, and most people type it all the same.
            NIFType.CreditDate => HelperFuncs.IsCreditDateChar(c) && !(c == '/' && Value.Contains(c)),
            NIFType.EnName => HelperFuncs.IsEnNameChar(c),
            NIFType.CVC or NIFType.Numbers or NIFType.ZipCodeUS => HelperFuncs.IsNumberChar(c),
            NIFType.Cash => HelperFuncs.IsCashChar(Value, c),
            NIFType.CashNoMark => HelperFuncs.IsCashCharNoMark(Value, c),
            NIFType.InviteCode or NIFType.ZipCode => HelperFuncs.IsLetterNumberChar(c),
            NIFType.PhoneNumber => HelperFuncs.IsPhoneNumberChar(c),
            NIFType.CountryCode => HelperFuncs.IsCountryCodeChar(c),
            NIFType.State => HelperFuncs.IsStateChar(c),
            NIFType.City => HelperFuncs.IsCityChar(c),
            _ => true,
        };

    private void OnChanged()
    {
        if (InputClearNotice)
        {
            noticePanel.Clear();
        }

        if (Mode == NIFType.CardNumber && Value.Length > lastLength)
        {
            (inputField.Text, inputField.CaretPosition) = CardFormat.Number(Value, inputField.CaretPosition);
        }
        else if (Mode == NIFType.CreditDate && CardFormat.Date(Value, lastLength) is var date && date != Value)
        {
            inputField.Text = date;
        }

        lastLength = Value.Length;
        Changed?.Invoke();
    }
}
