/*
 * Turns the drags that a JoyStickModel reports into an offset in logical pixels, and that offset
 * into manoeuvre sides. The model's events keep the offset current; each late update outside a
 * pause divides it by the radius and hands a side to onAeroCtrl while the offset is near the rim.
 * After a release a routine shrinks the offset to zero. Init must run first, since it creates the
 * model.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Stick for manoeuvres: tells its owner in each frame in which it is pushed to one of four sides.</summary>
public sealed class AeroJoyStick : Component
{
    const int Radius = 35;
    const float Rim = 0.9f, ResetTime = 0.2f;

    JoyStickModel _joystick = null!;
    Routine? reset;

    public Vector2 offset { get; private set; }

    public JoyStickModel Model => _joystick;

    public Action? onBegin { get; set; }

    public Action<Vector2>? onMove { get; set; }

    public Action? onEnd { get; set; }

    public Action<SACtrlType>? onAeroCtrl { get; set; }

    public void Init(UiComponent view)
    {
        _joystick = new JoyStickModel(view, keepCenterShown: false, unMoveCenter: true) { radius = Radius };
        _joystick.onBegin += OnStickBegin;
        _joystick.onMove += OnStickMove;
        _joystick.onEnd += OnStickEnd;
    }

    /// <summary>Nothing in the game calls it.</summary>
    public void RemoveListen()
    {
        _joystick.onBegin -= OnStickBegin;
        _joystick.onMove -= OnStickMove;
        _joystick.onEnd -= OnStickEnd;
    }

    public void Reset() => offset = Vector2.Zero;

    /// <summary>Side of a push; none in the middle and between two sides.</summary>
    public static SACtrlType SideOf(Vector2 share) =>
        share.X <= -Rim ? SACtrlType.left
        : share.X >= Rim ? SACtrlType.right
        : share.Y <= -Rim ? SACtrlType.up
        : share.Y >= Rim ? SACtrlType.back
        : SACtrlType.none;

    protected override void OnLateUpdate()
    {
        if (TimeEx.IsPaused || _joystick is null)
            return;
        // An offset of (33, 0) gives 33 / 35 = 0.94, past Rim, so right; (25, 25) gives 0.71 on
        // both axes, so none.
        SACtrlType side = SideOf(offset / _joystick.radius);
        if (side != SACtrlType.none)
            onAeroCtrl?.Invoke(side);
    }

    void OnStickBegin()
    {
        // A fade still running from the last release would overwrite the offset of the new push.
        reset?.Stop();
        onBegin?.Invoke();
    }

    void OnStickMove(Vector2 now)
    {
        offset = now;
        // Listeners get a share of the radius with y up, while offset stays in pixels with y down.
        onMove?.Invoke(new Vector2(now.X, -now.Y) / _joystick.radius);
    }

    void OnStickEnd(Vector2 last)
    {
        offset = last;
        reset = Run(_ResetOffset());
        onEnd?.Invoke();
    }

    IEnumerator<Wait> _ResetOffset()
    {
        Vector2 from = offset;
        double start = Clock.Time;
        while (Clock.Time - start < ResetTime)
        {
            // The fade is linear: after 0.1 s half of the released offset is left.
            offset = from * (1f - (float)(Clock.Time - start) / ResetTime);
            yield return Wait.Frame;
        }
        offset = Vector2.Zero;
    }
}
