namespace Saltwing.Game;

/// <summary>Counts what players do. On a desktop the counts go nowhere; the log shows what would be counted.</summary>
public static class StatisticsTools
{
    public static void SendEvent(string eventId, string value = "") => MyDebug.Debug.Log($"counted: {eventId} {value}");

    public static void SendFirstBattleEvent() => SendOnce(Settings.FirstBattleSent);

    /// <summary>Once for each installation.</summary>
    /// <param name="sent">remembers that it is done</param>
    /// <returns>whether this was the time</returns>
    public static bool SendOnce(Setting<bool> sent)
    {
        if (sent.Value)
            return false;
        sent.Value = true;
        SendEvent(sent.Key);
        return true;
    }
}
