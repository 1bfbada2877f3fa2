namespace Saltwing.Game;

/// <summary>Counts the player's actions. On a desktop nothing is sent; the log shows the events.</summary>
public static class StatisticsTools
{
    public static void SendEvent(string eventId, string value = "") => MyDebug.Debug.Log($"counted: {eventId} {value}");

    public static void SendFirstBattleEvent() => SendOnce(Settings.FirstBattleSent);

    /// <summary>Sends an event once per installation.</summary>
    /// <param name="sent">remembers that the event was sent</param>
    /// <returns>whether it was sent now</returns>
    public static bool SendOnce(Setting<bool> sent)
    {
        if (sent.Value)
            return false;
        sent.Value = true;
        SendEvent(sent.Key);
        return true;
    }
}
