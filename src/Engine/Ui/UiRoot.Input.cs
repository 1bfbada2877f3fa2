using System.Numerics;

namespace Saltwing.Engine.Ui;

/// <summary>Takes what the hands do out of the world's input.</summary>
public sealed partial class UiRoot
{
    Vector2 pointer = new(float.NaN);

    /// <summary>False while keys and gamepad steer a plane: then they neither move the focus nor press anything.</summary>
    public bool TakesKeys { get; set; } = true;

    /// <summary>From pixels of the window to those of the root.</summary>
    public Vector2 FromWindow(Vector2 point) => point / PixelScale;

    void ReadInput()
    {
        Input input = world.Input;
        for (int i = 0; i < input.Touches.Count; i++)
        {
            Touch touch = input.Touches[i];
            Vector2 at = FromWindow(touch.Position);
            KeysInUse = false;
            if (touch.Began)
                TouchBegin(touch.Id, FromWindow(touch.Start));
            TouchMove(touch.Id, at);
            if (touch.Ended)
                TouchEnd(touch.Id, at);
        }
        if (input.Pointer != pointer && !input.PointerSteers)
        {
            pointer = input.Pointer;
            KeysInUse = false;
            Hover(FromWindow(pointer));
        }
        if (input.Wheel != 0f && !input.PointerSteers)
            Wheel(input.Wheel, FromWindow(pointer));
        if (input.Typed.Length > 0)
            Type(input.Typed);
        bool typing = Focused is UiTextInput;
        if (!TakesKeys && !typing)
            return;
        for (int i = 0; i < input.Struck.Count; i++)
        {
            UiKey key = KeyOf(input.Struck[i], input, typing);
            if (key != UiKey.None)
                PressByHand(key);
        }
        ReadPad(input);
    }

    void PressByHand(UiKey key)
    {
        KeysInUse = true;
        Press(key);
    }

    void ReadPad(Input input)
    {
        if (input.Pressed(PadButton.South))
            PressByHand(UiKey.Accept);
        if (input.Pressed(PadButton.East))
            PressByHand(UiKey.Back);
        if (input.Pressed(PadButton.Up))
            PressByHand(UiKey.Up);
        if (input.Pressed(PadButton.Down))
            PressByHand(UiKey.Down);
        if (input.Pressed(PadButton.Left))
            PressByHand(UiKey.Left);
        if (input.Pressed(PadButton.Right))
            PressByHand(UiKey.Right);
        if (input.Pressed(PadButton.LeftShoulder))
            TurnPage(-1);
        if (input.Pressed(PadButton.RightShoulder))
            TurnPage(1);
    }

    static UiKey KeyOf(Key key, Input input, bool typing)
    {
        bool control = input.Held(Key.LeftControl) || input.Held(Key.RightControl);
        bool shift = input.Held(Key.LeftShift) || input.Held(Key.RightShift);
        return key switch
        {
            Key.Up => UiKey.Up,
            Key.Down => UiKey.Down,
            Key.Left => UiKey.Left,
            Key.Right => UiKey.Right,
            Key.Escape => UiKey.Back,
            Key.Tab => shift ? UiKey.Previous : UiKey.Next,
            Key.Enter or Key.PadEnter => typing ? UiKey.Enter : UiKey.Accept,
            Key.Space when !typing => UiKey.Accept,
            Key.Backspace => UiKey.Erase,
            Key.Delete => UiKey.Delete,
            Key.Home => UiKey.Home,
            Key.End => UiKey.End,
            Key.C when control => UiKey.Copy,
            Key.V when control => UiKey.Paste,
            _ => UiKey.None,
        };
    }
}
