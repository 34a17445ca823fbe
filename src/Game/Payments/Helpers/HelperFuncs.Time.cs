using Corvella.Engine;

namespace Corvella.Payments;

/// <content>Converts seconds to text and to days. The game doesn't use these methods.</content>
public static partial class HelperFuncs
{
    private const int hour_sec = 3600;
    private const int day_sec = 86400;

    public static string SecondsToTimeString(long seconds) => $"{seconds / 60:00}:{seconds % 60:00}";

    public static string TimeSpanToIn24Hour(long seconds) =>
        $"{seconds / hour_sec:00}:{SecondsToTimeString(seconds % hour_sec)}";

    public static string TimeSpanToDate(long seconds) =>
        seconds switch
        {
            >= 2 * day_sec => $"{seconds / day_sec} Days",
            >= day_sec + hour_sec => $"1Day{(seconds / hour_sec) - 24}h",
            > day_sec => "1 Day",
            _ => TimeSpanToIn24Hour(seconds),
        };

    public static string TimeSpanToFullDate(long seconds) =>
        seconds >= day_sec
            ? $"{seconds / day_sec}d:{TimeSpanToIn24Hour(seconds % day_sec)}"
            : TimeSpanToIn24Hour(seconds);

    /// <summary>Returns the day of the year plus an offset. 31 December counts as day 0.</summary>
    public static int GetDaysInYear(int offset)
    {
        DateTime today = Host.Current.Clock.Now;
        bool isLastDay = today is { Month: 12, Day: 31 };
        return isLastDay ? offset : today.DayOfYear + offset;
    }

    public static long GetDayBySeconds(long seconds) => seconds / day_sec;

    public static long GetDayInterval(long first, long second) =>
        Math.Abs(GetDayBySeconds(first) - GetDayBySeconds(second));

    public static bool IsSameDay(long first, long second) => GetDayInterval(first, second) == 0;
}
