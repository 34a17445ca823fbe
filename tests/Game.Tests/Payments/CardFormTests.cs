using Corvella.Engine;
using Corvella.Payments;

namespace Corvella.Game.Tests.Payments;

/// <summary>What the card form accepts, and what it says about mistakes.</summary>
public sealed class CardFormTests : IDisposable
{
    /// <summary>Keys that edit a text reach the game as control characters.</summary>
    private const string Left = "\u0002";
    private const string Paste = "\u0016";
    private const string BackTab = "\u000b";

    private readonly HeadlessHost host = new();

    public CardFormTests() => CreditCardUI.Instance.Show(new ChargeMallResponse.Commodity());

    private TextField Focused => host.Pointers.Focus!;

    public void Dispose() => host.Dispose();

    /// <summary>In the expected text, a bar marks the caret.</summary>
    [Theory]
    [InlineData("4242424242424242", "4242 4242 4242 4242 |")]
    [InlineData("12a34 56", "1234 56|")]
    [InlineData("12345\b\b\b", "123|")]
    [InlineData("123456789" + Left + Left + Left + Left + "\b", "1234 5|78 9")]
    [InlineData("123456789" + Left + Left + Left + Left + "\b0", "1234 50|78 9")]
    [InlineData("1234567" + Left + Left + Left + Left + Left + Left + "0", "120|3 4567 ")]
    [InlineData(Paste, "4000 0000 0000 3220 |")]
    [InlineData("\t3", "03/|")]
    [InlineData("\t13", "1|")]
    [InlineData("\t0/", "0|")]
    [InlineData("\t1/", "01/|")]
    [InlineData("\t1230", "12/30|")]
    [InlineData("\t12/30", "12/30|")]
    [InlineData("\t12\b3", "12/3|")]
    [InlineData("\t\t\tZo\u00eb8 O'Hara-Fin!", "ZoOHaraFin|")]
    [InlineData(BackTab + "Ro bin+Shop@X.de", "robin+shop@x.de|")]
    public void Fields_of_the_card_form_accept_only_their_own_characters_and_format_them(string keys, string shown)
    {
        host.Shell.Clipboard = "4000-0000 0000 3220\n";

        Type(keys);

        Assert.Equal(shown, Focused.Text.Insert(Focused.CaretPosition, "|"));
    }

    [Fact]
    public void Only_a_complete_card_form_can_be_confirmed_and_the_next_one_begins_empty()
    {
        Type("4242424242424242\t1299\t12\tRobin\tFinch\trobin@example.com");
        Assert.False(CreditCardUI.Instance.CanConfirm);
        Type(BackTab + BackTab + BackTab + "3");
        Assert.True(CreditCardUI.Instance.CanConfirm);

        CreditCardUI.Instance.CloseUI();
        CreditCardUI.Instance.Show(new ChargeMallResponse.Commodity());
        Type("12345");

        Assert.Equal("1234 5", string.Concat(host.Scenes.FindAll<TextField>().Select(field => field.Text)));
    }

    [Fact]
    public void A_mistake_in_the_card_form_is_shown_until_it_is_corrected_or_its_field_is_empty()
    {
        const string Message = "Please enter the correct credit card CVC";
        List<bool> isTold = [];
        foreach (string keys in (string[])["\t\t12", "3", "\b", "\b\b"])
        {
            Type(keys);
            isTold.Add(host.Scenes.FindAll<Label>().Exists(label => label is { IsRunning: true, Text: Message }));
        }

        Assert.Equal([true, false, true, false], isTold);
    }

    [Theory]
    [InlineData("01/26", null)]
    [InlineData("12/2099", null)]
    [InlineData("12/", "Please enter the correct credit card date")]
    [InlineData("00/30", "Please enter the correct credit card date")]
    [InlineData("99/30", "Please enter the correct credit card date")]
    [InlineData("08/203", "Please enter 2 or 4 digit year")]
    [InlineData("12/25", "Please enter the correct year")]
    [InlineData("12/2100", "Please enter the correct year")]
    [InlineData("12//3", "Please enter the correct year")]
    public void The_date_of_a_card_must_be_a_month_of_this_year_or_a_later_one(string date, string? message) =>
        Assert.Equal(message, FieldChecks.CheckDate(date, thisYear: 2026));

    [Theory]
    [InlineData("4242 4242 4242 4242 ", true)]
    [InlineData("4242 4242 4242 4241 ", false)]
    [InlineData("3056 9309 0259 04", true)]
    [InlineData("4222 2222 2222 2", false)]
    public void A_card_number_needs_at_least_fourteen_digits_and_a_correct_check_digit(string number, bool isRight) =>
        Assert.Equal(isRight, FieldChecks.CheckCardNumber(number) is null);

    [Theory]
    [InlineData("123", "12/3")]
    [InlineData("121", "12/")]
    [InlineData("12/1", "12/")]
    [InlineData("12/25", "12/2")]
    [InlineData("12/26", "12/26")]
    public void The_short_date_of_a_card_accepts_no_past_year(string typed, string shown) =>
        Assert.Equal(shown, CardFormat.UpdateCardDate5Len(typed, typed.Length - 1, thisYear: 2026));

    private void Type(string keys)
    {
        host.Input.Type(keys);
        host.Step();
    }
}
