namespace Saltwing.Game;

/// <summary>Value that the game keeps between two starts. It is stored only in the settings store.</summary>
/// <param name="ofMachine">whether the setting belongs to this computer, and is kept when the player deletes the account</param>
public abstract class Setting(string key, bool ofMachine)
{
    public string Key => key;

    public bool OfMachine => ofMachine;
}

/// <summary>Setting of type bool, int, float or string.</summary>
/// <param name="usual">default value</param>
/// <param name="byDefaults">whether the button "Defaults" resets it</param>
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

    /// <summary>Separate setting of the same kind for one player, mission or server.</summary>
    public Setting<T> Of(object whose) => new(Key + Convert.ToString(whose, CultureInfo.InvariantCulture), usual, OfMachine, byDefaults);

    public void Forget() => Store.Delete(Key);
}
