namespace Saltwing.Game;

/// <summary>One of four directions, given by mouse, keys or gamepad while a key is held: a flick is enough, and the plane goes on as
/// it was steered.</summary>
public sealed class QuickChoice
{
    /// <summary>The whole way of a key or a stick counts as so many logical pixels of a swipe.</summary>
    const float PushLength = 50f;

    /// <summary>A hand that was steering already means a direction only if it keeps to it for so many seconds.</summary>
    const float Meant = 0.25f;

    Vector2 flick;
    SACtrlType before;
    float held;

    /// <summary>The player wants to choose, and has not chosen yet.</summary>
    public bool Open { get; private set; }

    /// <param name="asked">the key is held</param>
    /// <param name="mouse">moved, in logical pixels, y down</param>
    /// <param name="push">keys and sticks, −1 to 1, y down</param>
    public SACtrlType Step(bool asked, Vector2 mouse, Vector2 push, float dt)
    {
        SACtrlType side = SACtrlCom.SideOf(push * PushLength, 0f);
        if (!asked || !Open && held < 0f)
        {
            // one choice a press
            Open = false;
            held = asked ? -1f : 0f;
            return SACtrlType.none;
        }
        if (!Open)
            (Open, flick, before, held) = (true, Vector2.Zero, side, 0f);
        flick += mouse;
        held += dt;
        if (side != before)
            before = SACtrlType.none;
        SACtrlType chosen = side != SACtrlType.none && (side != before || held > Meant) ? side : SACtrlCom.SideOf(flick, 0f);
        if (chosen != SACtrlType.none)
            (Open, held) = (false, -1f);
        return chosen;
    }
}
