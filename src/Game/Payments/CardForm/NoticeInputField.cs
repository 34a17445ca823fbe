using Corvella.Engine;
using Corvella.Framework;

namespace Corvella.Payments;

/// <summary>A field of a form, with its title above it, and a mark and a message that say whether it is right.</summary>
public sealed class NoticeInputField : BaseCell
{
    private readonly Func<string, string?> check;
    private readonly Image mark = new() { KeepsShape = true };
    private readonly Label notice = new(
        "",
        TextStyles.OnCream(34) with
        {
            Color = Color.FromHex("#C22634"),
            AlignX = 0,
        }
    );
    private readonly Sprite? plain = Picture("field");
    private readonly Sprite? focused = Picture("field-focused");
    private readonly Sprite? wrong = Picture("field-wrong");
    private int lastLength;

    /// <param name="inputField">The line itself.</param>
    /// <param name="title">Written above it.</param>
    /// <param name="mode">What it holds.</param>
    /// <param name="check">One of <see cref="FieldChecks"/>.</param>
    public NoticeInputField(TextField inputField, string title, NIFType mode, Func<string, string?> check)
        : base(inputField.Object)
    {
        (this.inputField, this.check, Mode) = (inputField, check, mode);
        inputField.Changed = _ => OnChanged();
        inputField.Filter = Accepts;
        inputField.Spelling = mode switch
        {
            NIFType.Email => char.ToLowerInvariant,
            NIFType.InviteCode => char.ToUpperInvariant,
            _ => null,
        };
        inputField.MaxLength = mode switch
        {
            NIFType.CardNumber => 23,
            NIFType.CreditDate => 7,
            NIFType.CVC => 4,
            NIFType.ZipCodeUS => 5,
            _ => 64,
        };
        Looks
            .Text(title, TextStyles.OnCream(42) with { AlignX = 0 }, UiBox.TopLeft(600, 56, right: 12, down: -54))
            .SetParent(Object);
        Ui.Node("Mark", UiBox.Right(60, 60, left: 26), mark).SetParent(Object);
        Looks.Text(notice, UiBox.BottomLeft(820, 44, right: 12, up: -44)).SetParent(Object);
    }

    public TextField inputField { get; }

    public NIFType Mode { get; }

    /// <summary>Its check has passed.</summary>
    public bool IsRight { get; private set; }

    public string Value
    {
        get => inputField.Text;
        set
        {
            inputField.Text = value;
            OnChanged();
        }
    }

    public string ToCardNumber => Value.Replace(" ", "");

    public string Base64Number => CreditCard.Encrypt(ToCardNumber);

    /// <summary>Shows by its rim whether it is wrong, or has the keyboard.</summary>
    public void ShowGround() =>
        Object.Get<Image>()!.Sprite =
            inputField.HasFocus ? focused
            : notice.Text.Length > 0 ? wrong
            : plain;

    private static Sprite? Picture(string name) => Host.Current.Assets.Load<Sprite>("ui/" + name);

    private bool Accepts(char c) =>
        Mode switch
        {
            NIFType.Email => HelperFuncs.IsEmailChar(c),
            NIFType.CardNumber => HelperFuncs.IsCardNumberChar(c),

            // The stroke comes by itself, and most people type it all the same.
            NIFType.CreditDate => HelperFuncs.IsCreditDateChar(c) && !(c == '/' && Value.Contains(c)),
            NIFType.EnName or NIFType.CountryCode => char.IsAsciiLetter(c),
            NIFType.CVC or NIFType.Numbers or NIFType.ZipCodeUS => char.IsAsciiDigit(c),
            NIFType.Cash => HelperFuncs.IsCashChar(Value, c),
            NIFType.CashNoMark => HelperFuncs.IsCashCharNoMark(Value, c),
            NIFType.InviteCode or NIFType.ZipCode => char.IsAsciiLetterOrDigit(c),
            NIFType.PhoneNumber => HelperFuncs.IsPhoneNumberChar(c),
            NIFType.State or NIFType.City => HelperFuncs.IsCityChar(c),
            _ => true,
        };

    private void OnChanged()
    {
        if (Mode == NIFType.CardNumber && Value.Length > lastLength)
        {
            (inputField.Text, inputField.CaretPosition) = CardFormat.Number(Value, inputField.CaretPosition);
        }
        else if (Mode == NIFType.CreditDate && CardFormat.Date(Value, lastLength) is var date && date != Value)
        {
            inputField.Text = date;
        }

        lastLength = Value.Length;
        string? message = Value.Length == 0 ? null : check(Value);
        IsRight = Value.Length > 0 && message is null;
        notice.Text = message ?? "";
        mark.Sprite = Value.Length == 0 ? null : Picture(IsRight ? "mark-right" : "mark-wrong");
    }
}
