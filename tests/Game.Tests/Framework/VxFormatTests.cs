using Corvella.Framework;

namespace Corvella.Game.Tests.Framework;

/// <summary>Prices, times and texts as they are written out.</summary>
public sealed class VxFormatTests
{
    [Theory]
    [InlineData(-5, "-5")]
    [InlineData(999, "999")]
    [InlineData(1000, "1 000")]
    [InlineData(1005000, "1 005 000")]
    [InlineData(1000005, "1 000 005")]
    [InlineData(2000000, "2 000 000")]
    [InlineData(1234567890, "1234 567 890")]
    public void Prices_stand_in_groups(int price, string expected) =>
        Assert.Equal(expected, VxFormat.FormatPrice(price, false));

    [Theory]
    [InlineData("0:59:00", "59:00")]
    [InlineData("1:05:03", "01:05:03")]
    [InlineData("1.02:00:00", "01:02:00:00")]
    public void Time_spans_show_only_the_parts_there_are(string span, string expected) =>
        Assert.Equal(expected, VxFormat.FormatTimeSpan(TimeSpan.Parse(span)));

    [Theory]
    [InlineData("a<b\n'\u0001\\", "a\\u003cb\\n\\u0027\\u0001\\\\")]
    [InlineData("plain é", "plain é")]
    [InlineData(null, "")]
    public void Script_texts_are_escaped(string? text, string expected)
    {
        Assert.Equal(expected, VxFormat.JavaScriptStringEncode(text, false));
        Assert.Equal($"\"{expected}\"", VxFormat.JavaScriptStringEncode(text, true));
    }
}
