using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Binds controls to settings: a control shows the value of its setting and changes it, and the button "Defaults" resets it.</summary>
public sealed partial class SettingWindow
{
    readonly List<Action> looks = [], defaults = [];

    void Bind(UiButton toggle, Setting<bool> setting, Action<bool>? then = null)
    {
        Action<bool> choose = Bind(setting, on => toggle.Selected = on, then);
        toggle.OnClick.Add(() => choose(toggle.Selected = !setting.Value));
    }

    void Bind<T>(UiSlider slider, Setting<T> setting, Action<T>? then = null) where T : INumber<T>
    {
        Action<T> choose = Bind(setting, value => slider.Value = double.CreateTruncating(value), then);
        slider.OnChanged.Add(() => choose(T.CreateTruncating(slider.Value)));
    }

    /// <param name="values">value for each page of the controller, whose buttons stand side by side</param>
    void Bind<T>(UiController pages, Setting<T> setting, T[] values, Action<T>? then = null) where T : notnull
    {
        Action<T> choose = Bind(setting, value => pages.SetQuietly(Array.IndexOf(values, value)), then);
        pages.OnChanged.Add(() => choose(values[pages.SelectedIndex]));
    }

    /// <param name="then">called after each change, to apply the new value</param>
    /// <returns>callback for the control when the player has changed it</returns>
    Action<T> Bind<T>(Setting<T> setting, Action<T> look, Action<T>? then) where T : notnull
    {
        void Choose(T value)
        {
            setting.Value = value;
            then?.Invoke(value);
        }
        looks.Add(() => look(setting.Value));
        if (setting.ByDefaults)
            defaults.Add(() => Choose(setting.Usual));
        return Choose;
    }
}
