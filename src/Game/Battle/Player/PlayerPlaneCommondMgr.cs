/*
 * Passes the player's commands on as messages, each behind its own checks. Inst creates the
 * component on first use, one per game session, and Init then hands it the current plane. Speed,
 * missile and hover commands need Ready, which turns true when PlayerPlaneGenReady has finished;
 * the cannon depends on pause and plane type alone.
 */
namespace Saltwing.Game;

/// <summary>What the player can tell the plane. Buttons, keys and sticks all come through here; each command is
/// dropped when it is not allowed just now.</summary>
public sealed class PlayerPlaneCommondMgr : Component
{
    sealed class Holder
    {
        public PlayerPlaneCommondMgr? Instance;
    }

    const float TipSeconds = 2f;

    public static PlayerPlaneCommondMgr Inst
    {
        get
        {
            Holder holder = GameSession.Get<Holder>();
            // Exists also turns down an instance that has been destroyed, so a new one is made in
            // its place.
            if (!holder.Instance.Exists())
                holder.Instance = new SceneObject("Player commands").Add<PlayerPlaneCommondMgr>();
            return holder.Instance;
        }
    }

    PlayerPlaneCtrl? playerControl;
    PlayerPlaneFlightRange? flightRange;

    static bool Ready => PlayerPlaneGenReady.Exist && PlayerPlaneGenReady.inst.IsFinished;

    static PlaneType Kind => FightUnitsInfo.inst.CurPlaneType;

    public void Init(SceneObject playerPlane)
    {
        playerControl = playerPlane.Get<PlayerPlaneCtrl>();
        flightRange = playerPlane.Get<PlayerPlaneFlightRange>();
    }

    public void SpeedingUp() => WhenReady(FightConst.SPEED_UP, true);

    public void CanncelSpeedingUp() => WhenReady(FightConst.SPEED_UP, false);

    public void SpeedingDown() => WhenReady(FightConst.SPEED_DOWN, true);

    public void CancelSpeedingDown() => WhenReady(FightConst.SPEED_DOWN, false);

    public void Cannon()
    {
        if (!TimeEx.IsPaused && Kind != PlaneType.Transport)
            Messenger.BroadcastEvent(FightConst.CANNON_FIRE, true);
    }

    /// <summary>Also while paused, so that a held trigger is let go.</summary>
    public void StopCannon()
    {
        if (Kind != PlaneType.Transport)
            Messenger.BroadcastEvent(FightConst.CANNON_FIRE, false);
    }

    public void Missile()
    {
        // The checks are made now, but the message goes out a frame later and is not checked
        // again.
        if (!TimeEx.IsPaused && Ready && Kind != PlaneType.Transport)
            Run(NextFrame(() => Messenger.BroadcastEvent(FightConst.MISSILE_FIRE)));
    }

    public void LockCamera(bool locked)
    {
        // The pattern takes in both plane types, so the pause check applies to Transport and
        // Special alike.
        if (!TimeEx.IsPaused && Kind is PlaneType.Transport or PlaneType.Special)
            Run(NextFrame(() => Messenger.BroadcastEvent(Constant.MSG_OnSuppliesLockCamera, locked)));
    }

    public void SwitchMissileTarget() => Messenger.BroadcastEvent(Constant.MSG_SwitchMissileTarget);

    /// <summary>
    /// Gives true only if the hover message was sent. Before Init the plane's parts are null, match
    /// neither pattern and so do not refuse it.
    /// </summary>
    public bool HoverOpen()
    {
        if (!Ready || TimeEx.IsPaused || flightRange is { IsAutoPiloting: true })
            return false;
        if (playerControl is { IsSA: true } or { SALastStep: true })
        {
            Messenger.BroadcastEvent(Constant.MSG_GameSmallInfo, I18n.Translate("battle/tip/hoverInManoeuvre"), TipSeconds);
            return false;
        }
        Messenger.BroadcastEvent(FightConst.HOVER, true);
        return true;
    }

    public void HoverClose()
    {
        // Pause, autopilot and manoeuvres are not asked about here, so a hover can be ended in
        // states where HoverOpen would refuse to begin one.
        if (Ready)
            Messenger.BroadcastEvent(FightConst.HOVER, false);
    }

    protected override void OnDestroyed()
    {
        Holder holder = GameSession.Get<Holder>();
        // Clears the entry only if it is this instance, so a late destruction cannot throw out a
        // successor.
        if (holder.Instance == this)
            holder.Instance = null;
    }

    static void WhenReady(string name, bool pressed)
    {
        if (Ready)
            Messenger.BroadcastEvent(name, pressed);
    }

    static IEnumerator<Wait> NextFrame(Action action)
    {
        yield return Wait.Frame;
        action();
    }
}
