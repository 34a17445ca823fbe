namespace Corvella.Payments;

/// <summary>Shapes a card's number and date while they are typed.</summary>
public static class CardFormat
{
    /// <summary>In fours, each full group with a space after it; the caret stays behind the digit that it was behind.</summary>
    public static (string Text, int Caret) Number(string text, int caret)
    {
        int digitsBefore = caret - text.AsSpan(0, caret).Count(' ');
        IEnumerable<string> groups = text.Replace(" ", "")
            .Chunk(4)
            .Select(static group => new string(group) + (group.Length == 4 ? " " : ""));
        return (string.Concat(groups), digitsBefore + (digitsBefore / 4));
    }

    /// <summary>A month of two digits, and the stroke after it.</summary>
    /// <param name="text">As it is now.</param>
    /// <param name="lastLength">How long it was before: who deletes the stroke doesn't get it back.</param>
    public static string Date(string text, int lastLength) =>
        text switch
        {
            "/" => "",
            [>= '2' and <= '9'] => $"0{text}/",
            "0/" => "0",
            [_, '/'] => "0" + text,
            [char tens, _] when lastLength == 1 => string.CompareOrdinal(text, "13") >= 0 ? $"{tens}" : text + "/",
            [_, not '/', not '/'] => text.Insert(2, "/"),
            _ => text,
        };

    /// <summary>
    /// The same for a year of two digits, which takes no year that is over. The game doesn't use it: its form takes
    /// longer years too (<see cref="Date"/>).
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
