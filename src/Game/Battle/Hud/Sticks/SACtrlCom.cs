using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The four manoeuvres that the plane carries: shown about a stick while the player chooses one, and asked for. Fingers have a stick of
/// their own, or swipe.</summary>
public sealed class SACtrlCom : Component
{
    const float TooExpensive = 0.35f, GroundAlpha = 0.5f;

    /// <summary>A swipe goes so many logical pixels, as many a second, and clearly in one direction.</summary>
    const float SWIPE_MIN_DISTANCE = 30f, SWIPE_MIN_SPEED = 150f, SWIPE_DOMINANCE = 1.5f;

    FightPage.FighterMainFrame page = null!;
    Vector2 swipeDelta;
    double swipeStartTime;
    bool isSwiping;
    SACtrlType pushed;

    /// <summary>Of the places on the left, on the right, up and back; none for an empty one.</summary>
    public SAType[] saTypes { get; } = new SAType[4];

    /// <summary>A lesson teaches something else just now.</summary>
    public bool disableCtrl { get; set; }

    static PlayerPlaneCommondMgr Pilot => PlayerPlaneCommondMgr.Inst;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        var swipe = new MySwipeGesture(page.swipeArea);
        swipe.onMove += OnSwipeMove;
        swipe.onEnd += OnSwipeEnd;
        // the lesson explains the button, whatever its pilot has chosen for his battles
        SetSAType(FlyCtrlOutput.isAeroBtn || PreFightInfo.Instance.GameMode == GameModes.Map_Guide);
        this.Listen(Constant.MSG_SettingFlySAType, SetSAType);
        AeroJoyStick stick = page.aeroStickView.GetOrAdd<AeroJoyStick>();
        stick.Init(page.aeroStickView);
        page.aeroStickView._button.symbol.Url = "icon:barrel-roll";
        stick.onAeroCtrl = OnAeroCtrl;
        stick.onBegin = OnAeroBegin;
        stick.onEnd = OnAeroEnd;
        OnAeroEnd();
        // a player without a finger on the screen looks through the ring at his aim
        page.aeroRing._center.Visible = page.aeroRing._button.Visible = false;
        this.Listen<PlayerReady>(_ => FillSlots(FightUnitsInfo.Instance.Pilot.Manoeuvres));
    }

    /// <summary>The side of the first one that the plane has the energy for.</summary>
    public SACtrlType Ready => SACtrlType.left + Array.FindIndex(saTypes, CanFly);

    public string NameOf(SACtrlType side) => Slots(page.aeroRing)[side - SACtrlType.left].Name.Text;

    static bool CanFly(SAType type) => FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is { } plane && plane.CanPayFor(type);

    /// <summary>For hands on mouse, keys and gamepad.</summary>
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

    void OnAeroEnd() => ShowSlotIcons(page.aeroStickView, false);

    /// <summary>While the stick is held at its rim, one manoeuvre follows the other as long as the energy lasts.</summary>
    void OnAeroCtrl(SACtrlType side)
    {
        if (side != pushed || CanFly(saTypes[side - SACtrlType.left]) && FightUnitsInfo.Instance.Player?.Get<SACtrl>() is { CanStartManoeuvre: true })
            SAProcess(side);
        pushed = side;
    }

    static void Ask(SACtrlType side)
    {
        // to the side that was chosen, whatever the hand on the flight stick does just now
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

    /// <summary>Where a swipe goes; nowhere when it is too short, too slow or too slanted.</summary>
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

    /// <summary>What the plane has no energy for is faint.</summary>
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
