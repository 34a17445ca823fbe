namespace Corvella.Payments;

/// <summary>Formats a card's number and date while the player types them.</summary>
public static class CardFormat
{
    private const int GroupLength = 4;

    /// <summary>Puts a space after each group of four digits. The caret stays behind the same digit.</summary>
    public static (string Text, int Caret) Number(string text, int caret)
    {
        int digitsBeforeCaret = caret - text.AsSpan(0, caret).Count(' ');
        int spacesBeforeCaret = digitsBeforeCaret / GroupLength;
        IEnumerable<string> groups = text.Replace(" ", "").Chunk(GroupLength).Select(WithSpace);
        return (string.Concat(groups), digitsBeforeCaret + spacesBeforeCaret);

        static string WithSpace(char[] group) => new string(group) + (group.Length == GroupLength ? " " : "");
    }

    /// <summary>
    /// Completes the month to two digits, and adds a "/" after it. The length before the last change shows whether the
    /// player has just deleted the "/".
    /// </summary>
    public static string Date(string text, int lastLength) =>
        text switch
        {
            // These digits can't begin a month of two digits.
            [>= '2' and <= '9'] => $"0{text}/",

            // Without a month, the "/" is removed.
            "/" => "",
            "0/" => "0",

            // A month of one digit.
            [_, '/'] => "0" + text,

            // The second digit of the month was just typed.
            [char first, _] when lastLength == 1 => IsAboveTwelve(text) ? $"{first}" : text + "/",

            // A year that was typed without a "/".
            [_, not '/', not '/'] => text.Insert(2, "/"),
            _ => text,
        };

    /// <summary>
    /// Does the same as <see cref="Date"/>, but removes the last digit if a year of two digits would be in the past.
    /// The game doesn't use this method.
    /// </summary>
    public static string UpdateCardDate5Len(string text, int lastLength, int thisYear)
    {
        string year = $"{thisYear % 100:00}";
        return text switch
        {
            // The first digit of the year, as in "123".
            [_, _, not '/' and char tens] => tens >= year[0] ? text.Insert(2, "/") : text[..2] + "/",

            // The first digit or a second "/", as in "12/3" and "12//".
            [_, _, _, char tens] when tens == '/' || tens < year[0] => text[..3],

            // The second digit, as in "12/34".
            [_, _, _, _, char ones] when ones == '/' || string.CompareOrdinal(text[3..], year) < 0 => text[..4],
            _ => Date(text, lastLength),
        };
    }

    private static bool IsAboveTwelve(string month) => string.CompareOrdinal(month, "13") >= 0;
}
