/*
 * Translation tables between Raylib's input codes and the engine's. Hands walks the key table when
 * it collects repeats and again when it copies the state of the keys, and the button table once
 * for all gamepads together. Single keys are looked up through a dictionary built from the same
 * key table, so a new pair there serves both uses. Everything is filled once, at type
 * initialisation, and only read afterwards.
 */
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Maps the keys and buttons of Raylib to those of the engine.</summary>
static class KeyNames
{
    /// <summary>
    /// Each Raylib key may occur only once, or building the dictionary below throws and the whole
    /// class becomes unusable. Each engine key should also occur once: Hands sets the state pair by
    /// pair, so a later pair would overwrite a held key with "up". Row counts up both enums, so
    /// Row(Zero, Digit0, 10) pairs Zero + 3 with Digit0 + 3; inserting a member inside such a range
    /// of Key would shift the rest.
    /// </summary>
    public static readonly (KeyboardKey, Key)[] Keys =
    [
        .. Row(KeyboardKey.A, Key.A, 26), .. Row(KeyboardKey.Zero, Key.Digit0, 10),
        .. Row(KeyboardKey.F1, Key.F1, 12), .. Row(KeyboardKey.Kp0, Key.Pad0, 10),
        (KeyboardKey.Space, Key.Space), (KeyboardKey.Enter, Key.Enter), (KeyboardKey.Escape, Key.Escape),
        (KeyboardKey.Tab, Key.Tab), (KeyboardKey.Backspace, Key.Backspace), (KeyboardKey.Insert, Key.Insert),
        (KeyboardKey.Delete, Key.Delete), (KeyboardKey.Home, Key.Home), (KeyboardKey.End, Key.End),
        (KeyboardKey.PageUp, Key.PageUp), (KeyboardKey.PageDown, Key.PageDown),
        (KeyboardKey.Up, Key.Up), (KeyboardKey.Down, Key.Down), (KeyboardKey.Left, Key.Left), (KeyboardKey.Right, Key.Right),
        (KeyboardKey.LeftShift, Key.LeftShift), (KeyboardKey.RightShift, Key.RightShift),
        (KeyboardKey.LeftControl, Key.LeftControl), (KeyboardKey.RightControl, Key.RightControl),
        (KeyboardKey.LeftAlt, Key.LeftAlt), (KeyboardKey.RightAlt, Key.RightAlt),
        (KeyboardKey.LeftSuper, Key.LeftCommand), (KeyboardKey.RightSuper, Key.RightCommand),
        (KeyboardKey.Minus, Key.Minus), (KeyboardKey.Equal, Key.Equal), (KeyboardKey.LeftBracket, Key.LeftBracket),
        (KeyboardKey.RightBracket, Key.RightBracket), (KeyboardKey.Backslash, Key.Backslash),
        (KeyboardKey.Semicolon, Key.Semicolon), (KeyboardKey.Apostrophe, Key.Apostrophe), (KeyboardKey.Comma, Key.Comma),
        (KeyboardKey.Period, Key.Period), (KeyboardKey.Slash, Key.Slash), (KeyboardKey.Grave, Key.Grave),
        (KeyboardKey.KpAdd, Key.PadPlus), (KeyboardKey.KpSubtract, Key.PadMinus), (KeyboardKey.KpMultiply, Key.PadTimes),
        (KeyboardKey.KpDivide, Key.PadDivide), (KeyboardKey.KpDecimal, Key.PadPeriod), (KeyboardKey.KpEnter, Key.PadEnter),
    ];

    /// <summary>
    /// Face buttons are matched by position, not by label. The triggers appear here as buttons,
    /// while Hands reads their travel separately as axes.
    /// </summary>
    public static readonly (GamepadButton, PadButton)[] PadButtons =
    [
        (GamepadButton.RightFaceDown, PadButton.South), (GamepadButton.RightFaceRight, PadButton.East),
        (GamepadButton.RightFaceLeft, PadButton.West), (GamepadButton.RightFaceUp, PadButton.North),
        (GamepadButton.LeftTrigger1, PadButton.LeftShoulder), (GamepadButton.RightTrigger1, PadButton.RightShoulder),
        (GamepadButton.LeftTrigger2, PadButton.LeftTrigger), (GamepadButton.RightTrigger2, PadButton.RightTrigger),
        (GamepadButton.LeftThumb, PadButton.LeftStick), (GamepadButton.RightThumb, PadButton.RightStick),
        (GamepadButton.LeftFaceUp, PadButton.Up), (GamepadButton.LeftFaceDown, PadButton.Down),
        (GamepadButton.LeftFaceLeft, PadButton.Left), (GamepadButton.LeftFaceRight, PadButton.Right),
        (GamepadButton.MiddleLeft, PadButton.Select), (GamepadButton.MiddleRight, PadButton.Start),
    ];

    /// <summary>
    /// Must stay below Keys, because static fields are initialised in textual order and Keys would
    /// still be null.
    /// </summary>
    static readonly Dictionary<KeyboardKey, Key> known = Keys.ToDictionary(k => k.Item1, k => k.Item2);

    /// <summary>
    /// A key without a pair gives the zero value of Key instead of an exception.
    /// </summary>
    public static Key Of(KeyboardKey theirs) => known.GetValueOrDefault(theirs);

    /// <summary>Maps a range of keys that have the same order in both lists.</summary>
    static IEnumerable<(KeyboardKey, Key)> Row(KeyboardKey theirs, Key ours, int count) =>
        Enumerable.Range(0, count).Select(i => (theirs + i, (Key)((int)ours + i)));
}
