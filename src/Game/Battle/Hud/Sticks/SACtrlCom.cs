using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Choice of the plane's four manoeuvres, which are shown in a ring around the stick. Fingers use a stick of their own, or swipe.</summary>
public sealed class SACtrlCom : Component
{
    const float TooExpensive = 0.35f, GroundAlpha = 0.5f;

    /// <summary>Conditions for a swipe: logical pixels, logical pixels a second, and length relative to its sideways movement.</summary>
    const float SWIPE_MIN_DISTANCE = 30f, SWIPE_MIN_SPEED = 150f, SWIPE_DOMINANCE = 1.5f;

    FightPage.FighterMainFrame page = null!;
    Vector2 swipeDelta;
    double swipeStartTime;
    bool isSwiping;
    SACtrlType pushed;

    /// <summary>Manoeuvres of the four slots: left, right, up and back.</summary>
    public SAType[] saTypes { get; } = new SAType[4];

    /// <summary>True while a lesson explains something else.</summary>
    public bool disableCtrl { get; set; }

    static PlayerPlaneCommondMgr Pilot => PlayerPlaneCommondMgr.Inst;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        var swipe = new MySwipeGesture(page.swipeArea);
        swipe.onMove += OnSwipeMove;
        swipe.onEnd += OnSwipeEnd;
        // the flight school explains the stick for manoeuvres, even to players who have chosen swipes
        SetSAType(FlyCtrlOutput.isAeroBtn || PreFightInfo.Instance.GameMode == GameModes.Map_Guide);
        this.Listen(Constant.MSG_SettingFlySAType, SetSAType);
        AeroJoyStick stick = page.aeroStickView.GetOrAdd<AeroJoyStick>();
        stick.Init(page.aeroStickView);
        page.aeroStickView._button.symbol.Url = "icon:barrel-roll";
        stick.onAeroCtrl = OnAeroCtrl;
        stick.onMove = OnAeroMove;
        stick.onBegin = OnAeroBegin;
        stick.onEnd = OnAeroEnd;
        OnAeroEnd();
        // the ring has no stick in its middle, because the player looks through it at the crosshair
        page.aeroRing._center.Visible = page.aeroRing._button.Visible = false;
        this.Listen<PlayerReady>(_ => FillSlots(FightUnitsInfo.Instance.Pilot.Manoeuvres));
    }

    /// <summary>Side of the first manoeuvre that the plane has the energy for.</summary>
    public SACtrlType Ready => SACtrlType.left + Array.FindIndex(saTypes, CanFly);

    public string NameOf(SACtrlType side) => Slots(page.aeroRing)[side - SACtrlType.left].Name.Text;

    static bool CanFly(SAType type) => FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is { } plane && plane.CanPayFor(type);

    /// <summary>Shows the ring to players who choose with mouse, keys or gamepad.</summary>
    public void ShowRing(bool show)
    {
        if (page.aeroRing.Visible == show)
            return;
        page.aeroRing.Visible = show;
        page.ring.SelectedIndex = show ? 1 + page.company.SelectedIndex : 0;
        ShowSlotIcons(page.aeroRing, show);
    }

    public void SAProcess(SACtrlType side)
    {
        if (!disableCtrl && side != SACtrlType.none)
            Ask(side);
    }

    void SetSAType(bool stick) => (page.swipeArea.Visible, page.aeroStickView.Visible) = (!stick, stick);

    void OnAeroBegin()
    {
        pushed = SACtrlType.none;
        ShowSlotIcons(page.aeroStickView, true);
    }

    /// <summary>A stick that has left the rim can be pushed there again.</summary>
    void OnAeroMove(Vector2 push)
    {
        if (AeroJoyStick.SideOf(push) == SACtrlType.none)
            pushed = SACtrlType.none;
    }

    void OnAeroEnd() => ShowSlotIcons(page.aeroStickView, false);

    /// <summary>Starts the next manoeuvre while the stick is held at its rim, as long as the energy lasts.</summary>
    void OnAeroCtrl(SACtrlType side)
    {
        if (side != pushed || CanFly(saTypes[side - SACtrlType.left]) && FightUnitsInfo.Instance.Player?.Get<SACtrl>() is { CanStartManoeuvre: true })
            SAProcess(side);
        pushed = side;
    }

    static void Ask(SACtrlType side)
    {
        // the manoeuvre goes to the chosen side, wherever the flight stick is
        float turn = side switch { SACtrlType.left => -1f, SACtrlType.right => 1f, _ => Pilot.Orders.Stick.X };
        Pilot.Obey(Pilot.Orders with
        {
            Stick = Pilot.Orders.Stick with { X = turn },
            Manoeuvres = Pilot.Orders.Manoeuvres + 1, ManoeuvreSlot = side - SACtrlType.left,
        });
    }

    void OnSwipeMove(Vector2 delta)
    {
        if (!isSwiping)
            (isSwiping, swipeDelta, swipeStartTime) = (true, Vector2.Zero, Clock.Time);
        swipeDelta += delta;
    }

    void OnSwipeEnd()
    {
        isSwiping = false;
        SACtrlType side = SideOf(swipeDelta, (float)(Clock.Time - swipeStartTime));
        if (side != SACtrlType.none)
            Ask(side);
    }

    /// <summary>Side of a swipe; none when it is too short, too slow or too diagonal.</summary>
    public static SACtrlType SideOf(Vector2 way, float seconds)
    {
        Vector2 size = Vector2.Abs(way);
        bool across = size.X > size.Y;
        float length = MathF.Max(size.X, size.Y), other = MathF.Min(size.X, size.Y);
        if (length < SWIPE_MIN_DISTANCE || length < SWIPE_MIN_SPEED * seconds || length < SWIPE_DOMINANCE * other)
            return SACtrlType.none;
        return across ? way.X > 0f ? SACtrlType.right : SACtrlType.left : way.Y > 0f ? SACtrlType.back : SACtrlType.up;
    }

    static (UiLoader Icon, UiText Name, UiImage Ground)[] Slots(FightPage.AeroStick view) =>
    [
        (view.slotIconLeft, view.slotNameLeft, view.slotLeft), (view.slotIconRight, view.slotNameRight, view.slotRight),
        (view.slotIconUp, view.slotNameUp, view.slotUp), (view.slotIconBack, view.slotNameBack, view.slotBack),
    ];

    void FillSlots(int[] ids)
    {
        for (int i = 0; i < saTypes.Length; i++)
            SetSlot(i, ManeuverActionMgr.Instance.GetById(ids.ElementAtOrDefault(i)));
    }

    void SetSlot(int slot, Configs.ManeuverActionData? row)
    {
        saTypes[slot] = row?.saType ?? SAType.None;
        foreach (FightPage.AeroStick view in (FightPage.AeroStick[])[page.aeroStickView, page.aeroRing])
        {
            var (icon, name, ground) = Slots(view)[slot];
            icon.Url = row is null ? "" : ResPaths.IconManoeuvre + row.icon;
            name.Text = row?.name ?? "";
            ground.Alpha = row is null ? 0f : GroundAlpha;
        }
    }

    /// <summary>Shows the icons of the manoeuvres. Those that the plane has no energy for are faint.</summary>
    void ShowSlotIcons(FightPage.AeroStick view, bool show)
    {
        (UiLoader Icon, UiText Name, UiImage Ground)[] slots = Slots(view);
        for (int i = 0; i < slots.Length; i++)
        {
            slots[i].Icon.Visible = slots[i].Name.Visible = slots[i].Ground.Visible = show;
            slots[i].Icon.Alpha = slots[i].Name.Alpha = CanFly(saTypes[i]) ? 1f : TooExpensive;
        }
    }
}
