namespace Saltwing.Game;

/// <summary>Makes one push of the flight stick out of mouse, keys and gamepad: the one that moved last steers.</summary>
public sealed class Steering
{
    enum Hand { None, Mouse, Keys, Pad }

    /// <summary>Counts of the mouse from straight on to the stick's rim, and where it does nothing yet.</summary>
    const float MouseReach = 150f, MouseRest = 3f;

    /// <summary>Seconds from a touch of a key to a full push, and back to nothing.</summary>
    const float KeyRise = 0.25f, KeyFall = 0.05f;

    /// <summary>A touch moves the nose by half a degree and keeps it moving gently: so keys can aim, too.</summary>
    const float KeyTouch = 0.28f;

    /// <summary>Seconds for which a small move of the mouse counts: a slow hand takes the plane, too, however many pictures are
    /// drawn.</summary>
    const float Stir = 0.25f;

    Hand hand;
    Vector2 keys, stirred;

    /// <summary>How far the mouse is away from straight on.</summary>
    public Vector2 Mouse { get; private set; }

    /// <summary>The side to which the mouse goes just now, −1 or 1; 0 while it rests.</summary>
    public int MouseGoes => MathF.Abs(stirred.X) > MouseRest ? MathF.Sign(stirred.X) : 0;

    public bool MouseSteers => hand == Hand.Mouse;

    public bool KeysSteer => hand == Hand.Keys;

    /// <summary>The player steers without a finger on the screen.</summary>
    public bool Steers => hand != Hand.None;

    public bool PadSteers => hand == Hand.Pad;

    public void Reset()
    {
        hand = Hand.None;
        keys = Mouse = Vector2.Zero;
    }

    /// <param name="mouseMoved">in its own counts, y down</param>
    /// <param name="pressed">keys: x right, y down, each −1, 0 or 1</param>
    /// <param name="stick">gamepad, y down</param>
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
        // the mouse begins anew in the middle, wherever it was left
        if (now != hand)
            Mouse = Vector2.Zero;
        hand = now;
    }

    /// <param name="held">how long, as a share of what makes a full push; negative for the other way</param>
    static float Press(float held) => held == 0f ? 0f : MathF.CopySign(KeyTouch + (1f - KeyTouch) * held * held, held);

    static float Ramp(float value, float wanted, float dt)
    {
        // the other way at once: a pilot who counters means it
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
