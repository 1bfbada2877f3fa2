/*
 * Numbers the inputs and names them for bindings: Input uses each value as an array index, while
 * InputSource stores it as a byte and finds it by its member name in the binding text. Values
 * therefore have to run from 0 without gaps, and renaming a member changes which binding texts can
 * be parsed.
 */
namespace Saltwing.Engine;

public enum Key : byte
{
    /// <summary>
    /// Input.Set ignores this value, so it never counts as held; a Stroke that holds only typed
    /// text carries it.
    /// </summary>
    None,
    A, B, C, D, E, F, G, H, I, J, K, L, M, N, O, P, Q, R, S, T, U, V, W, X, Y, Z,
    Digit0, Digit1, Digit2, Digit3, Digit4, Digit5, Digit6, Digit7, Digit8, Digit9,
    F1, F2, F3, F4, F5, F6, F7, F8, F9, F10, F11, F12,
    Space, Enter, Escape, Tab, Backspace, Insert, Delete, Home, End, PageUp, PageDown,
    Up, Down, Left, Right,
    LeftShift, RightShift, LeftControl, RightControl, LeftAlt, RightAlt, LeftCommand, RightCommand,
    Minus, Equal, LeftBracket, RightBracket, Backslash, Semicolon, Apostrophe, Comma, Period, Slash, Grave,
    Pad0, Pad1, Pad2, Pad3, Pad4, Pad5, Pad6, Pad7, Pad8, Pad9,
    PadPlus, PadMinus, PadTimes, PadDivide, PadPeriod, PadEnter,
}

public enum MouseButton : byte { Left, Right, Middle, Back, Forward }

/// <summary>Gamepad buttons by position, because manufacturers label them differently.</summary>
public enum PadButton : byte
{
    South, East, West, North, LeftShoulder, RightShoulder, LeftTrigger, RightTrigger, LeftStick, RightStick,
    Up, Down, Left, Right, Select, Start,
}

/// <summary>Sticks go from −1 to 1, with up and right positive; triggers from 0 to 1.</summary>
public enum PadAxis : byte { LeftX, LeftY, RightX, RightY, LeftTrigger, RightTrigger }
