namespace Saltwing.Game;

/// <summary>Table of the player's actions with their keys, mouse buttons and gamepad buttons. It is the only place that defines them; the key card of the pause
/// view is made from it, too.</summary>
public static class KeyTable
{
    /// <param name="Keys">keyboard and gamepad, in the syntax of the input bindings</param>
    /// <param name="Mouse">mouse buttons, which count only while the mouse steers</param>
    /// <param name="Text">path of the action's name in the texts</param>
    public sealed record Row(string Action, string Keys, string Mouse, string Text)
    {
        /// <summary>Cells of the key card: mouse, keyboard and gamepad. Cells with a / are paths of texts.</summary>
        public required string[] Card { get; init; }
    }

    public const string Turn = "Turn", Climb = "Climb", StickTurn = "StickTurn", StickClimb = "StickClimb";
    public const string Cannon = "Cannon", Missile = "Missile", NextTarget = "NextTarget", Boost = "Boost", Slow = "Slow";
    public const string Missiles = "Missiles", Special1 = "Special1", Special2 = "Special2", Manoeuvre = "Manoeuvre";
    public const string Drop = "Drop", View = "View", LookAcross = "LookAcross", LookDown = "LookDown", Pause = "Pause", Pointer = "Pointer";
    public const string Scores = "Scores";

    /// <summary>Suffix that makes an action's name that of its mouse buttons.</summary>
    const string OfMouse = " with mouse";

    public static readonly Row[] Rows =
    [
        new(Turn, "-A, D, -Left, Right", "", "battle/key/steer") { Card = ["battle/key/move", "W A S D, ← ↑ ↓ →", "battle/key/leftStick"] },
        new(Climb, "-S, W, -Down, Up", "", "") { Card = [] },
        new(StickTurn, "Pad.LeftX", "", "") { Card = [] },
        new(StickClimb, "Pad.LeftY", "", "") { Card = [] },
        new(Cannon, "Space, Pad.RightTrigger", "Mouse.Left", "battle/key/cannon") { Card = ["battle/key/leftButton", "battle/key/space", "RT"] },
        new(Missile, "E, Enter, Pad.LeftTrigger", "Mouse.Right", "battle/key/missile") { Card = ["battle/key/rightButton", "E", "LT"] },
        new(Special1, "Digit2, U, Pad.South", "Mouse.Forward", "battle/key/special1") { Card = ["battle/key/sideOrWheelUp", "2", "A"] },
        new(Special2, "Digit3, O, Pad.West", "Mouse.Back", "battle/key/special2") { Card = ["battle/key/sideOrWheelDown", "3", "X"] },
        new(Missiles, "Digit1", "", "battle/key/missiles") { Card = ["battle/key/again", "1", "battle/key/again"] },
        new(Manoeuvre, "Q, Pad.East", "", "battle/key/manoeuvre") { Card = ["battle/key/flick", "battle/key/holdKey", "battle/key/holdButton"] },
        new(NextTarget, "Tab, R, Pad.North", "Mouse.Middle", "battle/key/target") { Card = ["battle/key/middleButton", "Tab", "Y"] },
        new(Boost, "LeftShift, RightShift, Pad.RightShoulder", "", "battle/key/boost") { Card = ["battle/key/wheelUp", "Shift", "RB"] },
        new(Slow, "LeftControl, RightControl, Pad.LeftShoulder", "", "battle/key/slow") { Card = ["battle/key/wheelDown", "Ctrl", "LB"] },
        new(Drop, "F, Pad.Down", "", "battle/key/drop") { Card = ["battle/key/rightButton", "F", "battle/key/padDown"] },
        new(View, "V, Pad.RightStick", "", "battle/key/view") { Card = ["–", "V", "RS"] },
        new(LookAcross, "-J, L, Pad.RightX", "", "battle/key/look") { Card = ["–", "I J K L", "battle/key/rightStick"] },
        new(LookDown, "-I, K, -Pad.RightY", "", "") { Card = [] },
        new(Scores, "T, Pad.Up", "", "battle/key/scores") { Card = ["–", "T", "battle/key/padUp"] },
        new(Pointer, "LeftAlt, RightAlt", "", "battle/key/pointer") { Card = ["–", "Alt", "–"] },
        new(Pause, "Escape, P, Pad.Start", "", "battle/key/pause") { Card = ["–", "Esc", "Start"] },
    ];

    /// <summary>Name of the button that triggers an action on a device. For a touch screen it is the name of the action's own button.</summary>
    /// <param name="direction">side of a manoeuvre; null for any</param>
    public static string Label(string action, Device device, string? direction = null)
    {
        Row row = Array.Find(Rows, row => row.Action == action)!;
        string text = device == Device.Screen ? row.Text : row.Card[(int)device];
        return text.Contains('/') ? I18n.Translate(text, direction ?? I18n.Translate("battle/key/direction")) : text;
    }

    /// <summary>Drawing of the mouse with the button that triggers an action; empty for other devices.</summary>
    public static string Drawing(string action, Device device) => device != Device.Mouse ? "" : Array.Find(Rows, row => row.Action == action)!.Card[0] switch
    {
        "battle/key/leftButton" => "mouse-left",
        "battle/key/rightButton" => "mouse-right",
        "battle/key/middleButton" => "mouse-middle",
        "battle/key/wheelUp" => "mouse-up",
        "battle/key/wheelDown" => "mouse-down",
        _ => "",
    };

    public static void Bind(Bindings bindings)
    {
        foreach (Row row in Rows)
        {
            bindings[row.Action] = row.Keys;
            bindings[row.Action + OfMouse] = row.Mouse;
        }
    }

    public static string WithMouse(string action) => mouseNames[action];

    static readonly Dictionary<string, string> mouseNames = Rows.ToDictionary(r => r.Action, r => r.Action + OfMouse);
}
