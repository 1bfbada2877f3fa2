namespace Saltwing.Game;

/// <summary>Choice of one of four directions with mouse, keys or gamepad while a key is held down. A flick is enough, and the plane keeps its
/// course meanwhile.</summary>
public sealed class QuickChoice
{
    /// <summary>Length in logical pixels of the swipe that a full push of a key or stick counts as.</summary>
    const float PushLength = 50f;

    /// <summary>Seconds after which a direction that was held before the choice began counts as chosen, too.</summary>
    const float Meant = 0.25f;

    Vector2 flick;
    SACtrlType before;
    float held;

    /// <summary>True while the key is held and nothing has been chosen yet.</summary>
    public bool Open { get; private set; }

    /// <param name="asked">whether the key is held down</param>
    /// <param name="mouse">movement in logical pixels, y down</param>
    /// <param name="push">push of keys and sticks, −1 to 1, y down</param>
    public SACtrlType Step(bool asked, Vector2 mouse, Vector2 push, float dt)
    {
        SACtrlType side = SACtrlCom.SideOf(push * PushLength, 0f);
        if (!asked || !Open && held < 0f)
        {
            // one choice for each press of the key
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
