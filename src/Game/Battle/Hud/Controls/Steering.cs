namespace Saltwing.Game;

/// <summary>Combines mouse, keys and gamepad into one push of the flight stick. The device that moved last steers.</summary>
public sealed class Steering
{
    enum Hand { None, Mouse, Keys, Pad }

    /// <summary>Counts of the mouse from the middle to a full push, and the size of the dead zone in the middle.</summary>
    const float MouseReach = 150f, MouseRest = 3f;

    /// <summary>Seconds that a held key needs for a full push, and seconds for the way back after its release.</summary>
    const float KeyRise = 0.25f, KeyFall = 0.05f;

    /// <summary>Push at the first touch of a key: small enough to aim with.</summary>
    const float KeyTouch = 0.28f;

    /// <summary>Seconds over which movements of the mouse are added up before it takes over, so that slow movements count at any frame rate.</summary>
    const float Stir = 0.25f;

    Hand hand;
    Vector2 keys, stirred;

    /// <summary>Position of the mouse relative to the middle, where the plane flies straight on.</summary>
    public Vector2 Mouse { get; private set; }

    /// <summary>Side to which the mouse is moving: −1 or 1, and 0 while it rests.</summary>
    public int MouseGoes => MathF.Abs(stirred.X) > MouseRest ? MathF.Sign(stirred.X) : 0;

    public bool MouseSteers => hand == Hand.Mouse;

    public bool KeysSteer => hand == Hand.Keys;

    /// <summary>True while mouse, keys or gamepad steer; false for a finger on the screen.</summary>
    public bool Steers => hand != Hand.None;

    public bool PadSteers => hand == Hand.Pad;

    public void Reset()
    {
        hand = Hand.None;
        keys = Mouse = stirred = Vector2.Zero;
    }

    /// <param name="mouseMoved">movement in counts of the mouse, y down</param>
    /// <param name="pressed">keys: x to the right, y down, each −1, 0 or 1</param>
    /// <param name="stick">stick of the gamepad, y down</param>
    /// <returns>share of the stick's radius, y down</returns>
    public Vector2 Step(Vector2 mouseMoved, Vector2 pressed, Vector2 stick, float dt)
    {
        stirred = stirred * MathF.Exp(-dt / Stir) + mouseMoved;
        if (stick != Vector2.Zero)
            Take(Hand.Pad);
        else if (pressed != Vector2.Zero)
            Take(Hand.Keys);
        else if (stirred.Length() > MouseRest || hand == Hand.Mouse)
            Take(Hand.Mouse);
        keys = new Vector2(Ramp(keys.X, pressed.X, dt), Ramp(keys.Y, pressed.Y, dt));
        switch (hand)
        {
            case Hand.Mouse:
                Mouse = Within(Mouse + mouseMoved, MouseReach);
                return Curve(Mouse, MouseRest, MouseReach);
            case Hand.Keys:
                return Within(new Vector2(Press(keys.X), Press(keys.Y)), 1f);
            case Hand.Pad:
                return Curve(stick, 0f, 1f);
            default:
                return Vector2.Zero;
        }
    }

    void Take(Hand now)
    {
        // after another device the mouse starts in the middle, wherever it was left
        if (now != hand)
            Mouse = Vector2.Zero;
        hand = now;
    }

    /// <param name="held">how long the key has been held, as a share of the time for a full push; negative for the opposite direction</param>
    static float Press(float held) => held == 0f ? 0f : MathF.CopySign(KeyTouch + (1f - KeyTouch) * held * held, held);

    static float Ramp(float value, float wanted, float dt)
    {
        // the opposite key first resets the push to 0, for a quick counter turn
        if (value * wanted < 0f)
            value = 0f;
        return Space.MoveTowards(value, wanted, dt / (wanted == 0f ? KeyFall : KeyRise));
    }

    static Vector2 Curve(Vector2 push, float rest, float reach)
    {
        float length = push.Length();
        if (length <= rest)
            return Vector2.Zero;
        return push / length * Smooth.Clamp01((length - rest) / (reach - rest));
    }

    static Vector2 Within(Vector2 v, float most)
    {
        float length = v.Length();
        return length > most ? v * (most / length) : v;
    }
}
