namespace Saltwing.Game;

/// <summary>Counts what players do. A desktop has nobody to tell; the log shows what would be counted.</summary>
public static class StatisticsTools
{
    public static void SendEvent(string eventId, string value = "") => MyDebug.Debug.Log($"counted: {eventId} {value}");

    public static void SendFirstBattleEvent() => SendOnce(SettingsKeys.FirstBattleSent);

    /// <summary>Once for each installation.</summary>
    /// <param name="key">of the settings: remembers that it is done</param>
    public static void SendOnce(string key)
    {
        SettingsStore settings = World.Current.Settings;
        if (settings.Has(key))
            return;
        settings.Set(key, 1);
        SendEvent(key);
    }
}
