namespace Corvella.Payments;

/// <summary>Formats a card's number and date while the player types them.</summary>
public static class CardFormat
{
    /// <summary>Puts a space after each group of four digits. The caret stays behind the same digit.</summary>
    public static (string Text, int Caret) Number(string text, int caret)
    {
        int digitsBefore = caret - text.AsSpan(0, caret).Count(' ');
        IEnumerable<string> groups = text.Replace(" ", "")
            .Chunk(4)
            .Select(static group => new string(group) + (group.Length == 4 ? " " : ""));
        return (string.Concat(groups), digitsBefore + (digitsBefore / 4));
    }

    /// <summary>Writes the month with two digits, and a "/" after it.</summary>
    /// <param name="text">The field's text.</param>
    /// <param name="lastLength">
    /// The length of the text before the last change. It shows whether the player has just deleted the "/", which then
    /// isn't added again.
    /// </param>
    public static string Date(string text, int lastLength) =>
        text switch
        {
            "/" => "",
            [>= '2' and <= '9'] => $"0{text}/",
            "0/" => "0",
            [_, '/'] => "0" + text,

            // Drops the second digit of a month above 12.
            [char first, _] when lastLength == 1 => string.CompareOrdinal(text, "13") >= 0 ? $"{first}" : text + "/",
            [_, not '/', not '/'] => text.Insert(2, "/"),
            _ => text,
        };

    /// <summary>
    /// Does the same as <see cref="Date"/>, and removes digits that would make a year of two digits lie in the past.
    /// The game doesn't use it, since its form also accepts years of four digits.
    /// </summary>
    public static string UpdateCardDate5Len(string text, int lastLength, int thisYear)
    {
        string year = $"{thisYear % 100:00}";
        return text switch
        {
            [_, _, not '/' and char tens] => tens >= year[0] ? text.Insert(2, "/") : text[..2] + "/",
            [_, _, _, char tens] when tens == '/' || tens < year[0] => text[..3],
            [_, _, _, _, char ones] when ones == '/' || string.CompareOrdinal(text[3..], year) < 0 => text[..4],
            _ => Date(text, lastLength),
        };
    }
}
