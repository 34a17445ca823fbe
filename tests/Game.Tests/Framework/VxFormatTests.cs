using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>How prices, times and texts are written.</summary>
public sealed class VxFormatTests
{
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(999, "999")]
    [InlineData(1000, "1 000")]
    [InlineData(1005000, "1 005 000")]
    [InlineData(1000005, "1 000 005")]
    [InlineData(2000000, "2 000 000")]
    [InlineData(1234567890, "1234 567 890")] // The millions are one group.
    public void Prices_are_written_in_groups_of_three_digits(int price, string expected) =>
        Assert.Equal(expected, VxFormat.FormatPrice(price, false));

    [Theory]
    [InlineData("0:59:00", "59:00")]
    [InlineData("1:05:03", "01:05:03")]
    [InlineData("1.02:00:00", "01:02:00:00")]
    public void Time_spans_are_written_without_hours_or_days_that_are_zero(string span, string expected) =>
        Assert.Equal(expected, VxFormat.FormatTimeSpan(TimeSpan.Parse(span)));

    [Theory]
    [InlineData("a<b\n'\u0001\\", "a\\u003cb\\n\\u0027\\u0001\\\\")]
    [InlineData("plain é", "plain é")]
    [InlineData(null, "")]
    public void Texts_are_escaped_for_JavaScript(string? text, string expected)
    {
        Assert.Equal(expected, VxFormat.JavaScriptStringEncode(text, false));
        Assert.Equal($"\"{expected}\"", VxFormat.JavaScriptStringEncode(text, true));
    }
}
