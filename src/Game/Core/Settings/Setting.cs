namespace Saltwing.Game;

/// <summary>One thing that the game keeps between two starts. It stands in the settings store, and nowhere else.</summary>
/// <param name="ofMachine">stays when the player ends his account: it belongs to this machine and its hands</param>
public abstract class Setting(string key, bool ofMachine)
{
    public string Key => key;

    public bool OfMachine => ofMachine;
}

/// <summary>A setting of one kind: a bool, an int, a float or a text.</summary>
/// <param name="usual">its value until the player has chosen</param>
/// <param name="byDefaults">whether "Defaults" brings the usual value back</param>
public sealed class Setting<T>(string key, Func<T> usual, bool ofMachine = false, bool byDefaults = true) : Setting(key, ofMachine) where T : notnull
{
    public Setting(string key, T usual, bool ofMachine = false, bool byDefaults = true) : this(key, () => usual, ofMachine, byDefaults) { }

    static SettingsStore Store => World.Current.Settings;

    public T Usual => usual();

    public bool ByDefaults => byDefaults;

    public T Value
    {
        get => Usual switch
        {
            bool on => (T)(object)(Store.GetInt(Key, on ? 1 : 0) == 1),
            int number => (T)(object)Store.GetInt(Key, number),
            float number => (T)(object)Store.GetFloat(Key, number),
            var text => (T)(object)Store.GetText(Key, (string)(object)text),
        };
        set => Store.Set(Key, value is bool on ? on ? "1" : "0" : Convert.ToString(value, CultureInfo.InvariantCulture)!);
    }

    /// <summary>The same for one player, mission or server.</summary>
    public Setting<T> Of(object whose) => new(Key + Convert.ToString(whose, CultureInfo.InvariantCulture), usual, OfMachine, byDefaults);

    public void Forget() => Store.Delete(Key);
}
