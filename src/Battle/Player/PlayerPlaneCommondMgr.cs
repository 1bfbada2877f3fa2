namespace Saltwing.Battle;

/// <summary>Carries out a pilot's orders as far as they are allowed at the moment. Used for the player and for programs that fly the plane.</summary>
public sealed class PlayerPlaneCommondMgr : Component
{
    public static PlayerPlaneCommondMgr Inst => TheOne<PlayerPlaneCommondMgr>.Now ??= new SceneObject("Player commands").Add<PlayerPlaneCommondMgr>();

    PlayerPlaneCtrl? playerControl;
    PlayerPlaneFlightRange? flightRange;

    /// <summary>The last orders, whether they were allowed or not.</summary>
    public PilotOrders Orders { get; private set; }

    /// <summary>True while a manoeuvre forces slow flight, whatever the orders say.</summary>
    bool slowed;

    SpeedCtrlType Speed => slowed ? SpeedCtrlType.down : Orders.Speed;

    static bool Ready => PlayerPlaneGenReady.PilotFlies;

    static PlaneType Kind => FightUnitsInfo.Instance.CurPlaneType;

    /// <summary>Carries out what has changed since the last orders.</summary>
    public void Obey(in PilotOrders now)
    {
        PilotOrders before = Orders;
        SpeedCtrlType speed = Speed;
        Orders = now;
        if (playerControl is not null)
            playerControl.Stick = now.Stick;
        ChangeSpeed(speed, Speed);
        if (now.Cannon != before.Cannon)
        {
            if (now.Cannon)
                Cannon();
            else
                StopCannon();
        }
        // select the weapon before firing it
        if (now.Weapons != before.Weapons)
            SwitchWeapon(now.Weapon);
        if (now.Missiles != before.Missiles)
            Missile();
        if (now.Targets != before.Targets)
            SwitchMissileTarget();
        if (now.Manoeuvres != before.Manoeuvres)
            FingerSwipe(FightUnitsInfo.Instance.Pilot.ManoeuvreAt(now.ManoeuvreSlot));
        if (now.Drops != before.Drops)
            OnClickLaunchSupplies();
    }

    public void Init(SceneObject playerPlane)
    {
        Orders = default;
        slowed = false;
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

    /// <summary>Stops the cannon. This also works while the game is paused, so that a held trigger can be released.</summary>
    public void StopCannon()
    {
        if (Kind != PlaneType.Transport)
            Messenger.BroadcastEvent(FightConst.CANNON_FIRE, false);
    }

    public void Missile()
    {
        if (!TimeEx.IsPaused && Ready && Kind != PlaneType.Transport)
            Run(LaunchMissileDelay());
    }

    public void OnClickLaunchSupplies()
    {
        if (!TimeEx.IsPaused && Ready && (Kind is PlaneType.Transport or PlaneType.Special))
            Run(LaunchSuppliesDelay());
    }

    public void LockCamera(bool locked)
    {
        if (!TimeEx.IsPaused && (Kind is PlaneType.Transport or PlaneType.Special))
            Run(LockCameraDelay(locked));
    }

    /// <param name="slot">0 the ordinary missiles, 1 and 2 the special weapons</param>
    public void SwitchWeapon(int slot)
    {
        if (TimeEx.IsPaused || !Ready || Kind == PlaneType.Transport)
            return;
        PlayerConfigure loadout = FightUnitsInfo.Instance.Pilot;
        int special = slot switch { 1 => loadout.SpecialWeapon0, 2 => loadout.SpecialWeapon1, _ => 0 };
        if (special > 0)
            Messenger.BroadcastEvent(FightConst.SPECIAL_WEAPON_SWITCH, special);
        else if (slot == 0)
            Messenger.BroadcastEvent(FightConst.MISSILE_SWITCH_NORMAL);
    }

    public void SwitchMissileTarget() => Messenger.BroadcastEvent(Constant.SWITCH_MISSILE_TARGET);

    public bool HoverOpen()
    {
        if (!Ready || TimeEx.IsPaused || flightRange is { IsAutoPiloting: true })
            return false;
        if (playerControl is { IsSA: true } or { SALastStep: true })
        {
            Tip.Show("battle/tip/hoverInManoeuvre");
            return false;
        }
        Messenger.BroadcastEvent(FightConst.HOVER, true);
        return true;
    }

    /// <summary>Starts a manoeuvre if it is allowed and the plane has the energy for it.</summary>
    /// <returns>true if the manoeuvre has begun</returns>
    public bool FingerSwipe(SAType type)
    {
        if (SAMgr.Find(type) is not { } kind || Kind == PlaneType.Transport || !Ready || TimeEx.IsPaused || playerControl is not { Destroyed: false }
            || FightMgr.Inst is { isInMovie: true } || !playerControl.Get<SACtrl>()!.CanStartManoeuvre)
            return false;
        if (playerControl.IsHover)
        {
            Tip.Show("battle/tip/manoeuvreInHover");
            return false;
        }
        if (!playerControl.Get<MyPlaneBehaviour>()!.GetEnertyForSA(type))
        {
            Messenger.Tell(new EnergyMissing());
            return false;
        }
        RequestManoeuvre(type, kind);
        return true;
    }

    static void RequestManoeuvre(SAType type, ManoeuvreKind kind)
    {
        Messenger.BroadcastEvent(FightConst.MANOEUVRE_REQUEST, type);
        Messenger.Tell(new ManoeuvreHeard(kind.Sound));
    }

    public void HoverClose()
    {
        if (Ready)
            Messenger.BroadcastEvent(FightConst.HOVER, false);
    }

    /// <summary>These events end a held speed, which then has to be requested again.</summary>
    protected override void OnAwake()
    {
        this.Listen(Constant.MSG_UpSpeedOutOfEnergy, LoseSpeed);
        this.Listen(FightConst.HOVER, _ => LoseSpeed());
        this.Listen(FightConst.SA_FORCE_SLOW, Slow);
    }

    protected override void OnRelease() => TheOne<PlayerPlaneCommondMgr>.Forget(this);

    /// <summary>Starts or ends the slow flight that a manoeuvre forces. A boost is cancelled; slow flight that the player has requested continues
    /// afterwards.</summary>
    void Slow(bool on)
    {
        SpeedCtrlType before = Speed;
        slowed = on;
        if (Orders.Speed == SpeedCtrlType.up)
            LoseSpeed();
        ChangeSpeed(before, Speed);
    }

    void LoseSpeed() => Orders = Orders with { Speed = SpeedCtrlType.none };

    void ChangeSpeed(SpeedCtrlType before, SpeedCtrlType now)
    {
        if (now == before)
            return;
        if (before == SpeedCtrlType.up)
            CanncelSpeedingUp();
        else if (before == SpeedCtrlType.down)
            CancelSpeedingDown();
        if (now == SpeedCtrlType.up)
            SpeedingUp();
        else if (now == SpeedCtrlType.down)
            SpeedingDown();
    }

    static void WhenReady(Event<bool> name, bool pressed)
    {
        if (Ready)
            Messenger.BroadcastEvent(name, pressed);
    }

    static IEnumerator<Wait> LaunchMissileDelay()
    {
        yield return Wait.Frame;
        Messenger.BroadcastEvent(FightConst.MISSILE_FIRE);
    }

    static IEnumerator<Wait> LaunchSuppliesDelay()
    {
        yield return Wait.Frame;
        Messenger.BroadcastEvent(Constant.LAUNCH_SUPPLIES);
    }

    static IEnumerator<Wait> LockCameraDelay(bool locked)
    {
        yield return Wait.Frame;
        Messenger.BroadcastEvent(Constant.LOCK_CAMERA, locked);
    }
}
