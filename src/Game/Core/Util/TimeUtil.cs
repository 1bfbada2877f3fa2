namespace Saltwing.Game;

/// <summary>Server time, and formatting of times. All times are in whole seconds since 1970, UTC.</summary>
public static class TimeUtil
{
    const int Minute = 60, Hour = 3600, Day = 86400, Week = 7 * Day;

    /// <summary>Time zone in which the server's days begin, in hours east of UTC.</summary>
    const int ServerZone = 8;

    /// <summary>Largest difference in seconds between server and computer that is ignored.</summary>
    const int Tolerance = 4;

    /// <summary>Continues the server's last time message with a monotonic clock, so that changing the computer's clock has no effect.</summary>
    sealed class ServerClock
    {
        int told = LocalNow();
        double at = World.Current.Clock.Wall;

        public int Now
        {
            get => told + (int)Math.Round(World.Current.Clock.Wall - at);
            set => (told, at) = (value, World.Current.Clock.Wall);
        }
    }

    public static void SetServerTime(int serverSeconds) => Session.Get<ServerClock>().Now = serverSeconds;

    public static int ServerNow() => Session.Get<ServerClock>().Now;

    public static int LocalNow() => ToLocalSeconds(DateTimeOffset.UtcNow);

    public static int ToLocalSeconds(DateTimeOffset time) => (int)Math.Round((time - DateTimeOffset.UnixEpoch).TotalSeconds);

    /// <summary>Nothing in the game calls it.</summary>
    public static long UtcMilliseconds() => DateTimeOffset.UtcNow.ToUnixTimeMilliseconds();

    /// <summary>Nothing in the game calls it.</summary>
    public static bool DiffersFromServerTime(int time) => Math.Abs(ServerNow() - time) > Tolerance;

    /// <summary>Returns the given time of day on the server's calendar day that contains a time.</summary>
    public static int TimeOfDayOn(int time, int hour, int minute, int second)
    {
        int midnight = (time + ServerZone * Hour) / Day * Day - ServerZone * Hour;
        return midnight + hour * Hour + minute * Minute + second;
    }

    /// <summary>Other name of <see cref="TimeOfDayOn"/>. Nothing in the game calls it.</summary>
    public static int DayTimeOf(int time, int hour, int minute, int second) => TimeOfDayOn(time, hour, minute, second);

    /// <summary>Nothing in the game calls it.</summary>
    public static int TodayAt(int hour, int minute, int second) => TimeOfDayOn(ServerNow(), hour, minute, second);

    /// <summary>Day of the week, 1 to 7. Day 1 is Thursday, because 1970-01-01 was one.</summary>
    public static int WeekDayOf(int time) => time % Week / Day + 1;

    /// <summary>Nothing in the game calls it.</summary>
    public static int WeekDay() => WeekDayOf(ServerNow());

    /// <summary>Formats a duration like "01:02:05".</summary>
    public static string FormatHms(int seconds) =>
        $"{Pad2(seconds / Hour)}:{Pad2(seconds % Hour / Minute)}:{Pad2(seconds % Minute)}";

    public static string Pad2(int number) => number > 9 ? Text(number) : "0" + Text(number);

    /// <summary>Formats a time in the computer's time zone. The pattern may contain yyyy, MM, dd, HH, mm and ss.</summary>
    public static string FormatServerTime(int time, string pattern)
    {
        DateTimeOffset date = DateTimeOffset.FromUnixTimeSeconds(time).ToLocalTime();
        return pattern.Replace("yyyy", Text(date.Year)).Replace("MM", Pad2(date.Month)).Replace("dd", Pad2(date.Day))
            .Replace("HH", Pad2(date.Hour)).Replace("mm", Pad2(date.Minute)).Replace("ss", Pad2(date.Second));
    }

    /// <summary>Formats a time for which the player waits, like "2026-03-31 18:05". The player looks at the computer's clock, which may differ from the
    /// server's.</summary>
    public static string FormatServerMinute(int time)
    {
        int minutesApart = (int)Math.Round((LocalNow() - ServerNow()) / (double)Minute);
        return FormatServerTime(time + minutesApart * Minute, "yyyy-MM-dd HH:mm");
    }

    /// <summary>Parses a time like "2024-01-31 08:00:00" in the server's time zone. Only tests use it.</summary>
    public static int ParseServerTime(string text) => ToLocalSeconds(DateTimeOffset.ParseExact(text, "yyyy-M-d H:m:s",
        CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal)) - ServerZone * Hour;

    /// <summary>Formats a duration in days (kind 0), hours (1), minutes (2) or seconds (3), or with all parts that are not 0 (any other kind).</summary>
    public static string FormatDuration(int seconds, int kind)
    {
        switch (kind)
        {
            case 0:
                string days = Share(seconds, Day, "time/days", "time/daysPart");
                return days == I18n.Translate("time/days", 0).TrimEnd() ? I18n.Translate("time/underOneDay") : days;
            case 1: return Share(seconds, Hour, "time/hours", "time/hoursPart");
            case 2: return I18n.Translate("time/minutes", seconds / Minute).TrimEnd();
            case 3: return I18n.Translate("time/seconds", seconds);
            default:
                return (Part("time/days", seconds / Day) + Part("time/hours", seconds % Day / Hour)
                    + Part("time/minutes", seconds % Hour / Minute) + Part("time/seconds", seconds % Minute)).TrimEnd();
        }
    }

    /// <summary>Formats a number of units, with one decimal if it is not whole.</summary>
    static string Share(int seconds, int unit, string whole, string part)
    {
        int tenths = (int)(seconds * 10L / unit);
        return tenths % 10 == 0
            ? I18n.Translate(whole, tenths / 10).TrimEnd()
            : I18n.Translate(part, (tenths / 10.0).ToString("0.0", CultureInfo.InvariantCulture));
    }

    static string Part(string key, int number) => number >= 1 ? I18n.Translate(key, number) : "";

    static string Text(int number) => number.ToString(CultureInfo.InvariantCulture);
}
