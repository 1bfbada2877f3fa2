namespace Saltwing.Game;

/// <summary>Counts what players do. A desktop has nobody to tell; the log shows what would be counted.</summary>
public static class StatisticsTools
{
    public static void SendEvent(string eventId, string value = "") => MyDebug.Debug.Log($"counted: {eventId} {value}");

    /// <summary>Once for each installation.</summary>
    public static void SendFirstBattleEvent()
    {
        SettingsStore settings = World.Current.Settings;
        if (settings.Has(SettingsKeys.FirstBattleSent))
            return;
        settings.Set(SettingsKeys.FirstBattleSent, 1);
        SendEvent("FirstBattle");
    }
}
