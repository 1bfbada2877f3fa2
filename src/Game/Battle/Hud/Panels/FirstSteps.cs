namespace Saltwing.Game;

/// <summary>Hints for newcomers. Each explains one action at the moment when it is useful, until the player has done it, because players do not read a card of
/// keys before a battle.</summary>
public sealed class FirstSteps : Component
{
    /// <summary>Seconds of steering after which the player needs no hint for it, and the push of the stick that counts as steering.</summary>
    const float SteerSeconds = 1.5f, SteerShare = 0.3f;
    const float GunRange = 900f, FarAway = 1300f;

    /// <summary>Seconds of turning, with an enemy near, after which the player is told to slow down. Also the seconds above a target before
    /// the hint to dive.</summary>
    const float CircleSeconds = 6f;

    /// <summary>Cosine of the largest angle to the nose at which an enemy counts as ahead.</summary>
    const float Ahead = 0.85f;

    /// <summary>Shortest time in seconds that a hint is shown, so that it can be read, unless something urgent takes its place.</summary>
    const float Stays = 3f;

    /// <summary>Seconds for which a hint is useful, without any warning, before it appears. Otherwise many would be hidden again at once: in the first mission,
    /// enemies fire a third of a second after the player could.</summary>
    const float Settles = 0.5f;

    /// <summary>Missions of the first chapter. A player who has won them all gets no hints.</summary>
    const int Missions = 5;

    /// <summary>Seconds after which a hint is given up: the player has read it and prefers to fight in another way.</summary>
    const float Patience = 20f;

    /// <summary>Hints that name no key. All others have the name of their action.</summary>
    const string Steer = "Steer", Below = "Below";

    FightPage.FighterMainFrame page = null!;
    FightMainPageLogic logic = null!;
    bool fired, launched, boosted, slowed;
    float waited, steered, turning, above, missileTold, cannonTold, boostTold, slowTold, belowTold;
    (string? Lesson, Device Hand) shown;
    double until;

    public void Init(FightPage.FighterMainFrame view, FightMainPageLogic owner)
    {
        (page, logic) = (view, owner);
        page.lessonGroup.Visible = false;
        // a player who has already won this mission needs no hints, and the flight school has its own
        Enabled = !PreFightInfo.Instance.PvpMode && PreFightInfo.Instance.GameMode != GameModes.Map_Guide
            && GameDataManager.curSingleModeId < PreFightInfo.Instance.GameStageID && GameDataManager.gameDataStageDic.Count < Missions;
        steered = GameDataManager.gameDataStageDic.Count > 0 ? SteerSeconds : 0f;
        this.Listen(FightConst.CANNON_FIRE, on => fired |= on);
        this.Listen(FightConst.MISSILE_FIRE, () => launched |= HasLocked(FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>()));
    }

    protected override void OnUpdate()
    {
        MyPlaneBehaviour? plane = logic.controls is { Flying: true } ? FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() : null;
        if (plane is { speedCtrl: not null })
            Watch(plane);
        if (logic.IsUrgent || plane is not { speedCtrl: not null })
        {
            page.lessonGroup.Visible = false;
            waited = 0f;
            return;
        }
        string? lesson = Next(plane);
        waited = lesson is null ? 0f : waited + Clock.Delta;
        if (page.lessonGroup.Visible && Clock.Time < until)
            lesson = shown.Lesson;
        else if (!page.lessonGroup.Visible && waited < Settles)
            lesson = null;
        else if (lesson is not null && (!page.lessonGroup.Visible || lesson != shown.Lesson))
            until = Clock.Time + Stays;
        page.lessonGroup.Visible = lesson is not null;
        // the hint names the key on the present device, so it changes with the device
        if ((lesson, logic.controls!.Hand) is var now && now == shown)
            return;
        shown = now;
        if (lesson is not null)
            page.lessonText.Text = Words(lesson);
    }

    /// <summary>Notes what the player does. That counts during a warning, too, when no hint is shown.</summary>
    void Watch(MyPlaneBehaviour plane)
    {
        if (JoyStick.Pushed.Length() > SteerShare)
            steered += Clock.Delta;
        boosted |= plane.IsSpeedUp;
        slowed |= plane.speedCtrl.speedDown;
    }

    string? Next(MyPlaneBehaviour plane)
    {
        turning = MathF.Abs(JoyStick.Pushed.X) > SteerShare ? turning + Clock.Delta : 0f;
        if (steered < SteerSeconds)
            return Steer;
        Vector3 here = plane.Object.Position;
        UnitWrap? target = plane.targetLockerManager.Chosen.Unit?.Get<UnitWrap>();
        above = IsFarBelow(target, here) ? above + Clock.Delta : 0f;
        // while the pilot looks down, the right mouse button drops something instead of launching a missile
        return Due(!launched && HasLocked(plane) && logic.weaponCtrl is not { isLockCamare: true }, ref missileTold) ? KeyTable.Missile
            : Due(!fired && Nearest(here, plane.Object.Forward) < GunRange, ref cannonTold) ? KeyTable.Cannon
            : Due(above > CircleSeconds && Nearest(here) > GunRange, ref belowTold) ? Below
            : Due(!slowed && turning > CircleSeconds && Nearest(here) < FarAway, ref slowTold) ? KeyTable.Slow
            : Due(!boosted && turning == 0f && FliesAhead(target, plane.Object) && Nearest(here) > FarAway, ref boostTold) ? KeyTable.Boost
            : null;
    }

    static bool HasLocked(MyPlaneBehaviour? plane) => plane?.targetLockerManager.GetAirTargets() is { Count: > 0 };

    bool Due(bool useful, ref float told)
    {
        if (!useful || told > Patience)
            return false;
        told += Clock.Delta;
        return true;
    }

    string Words(string lesson) => lesson switch
    {
        Steer => I18n.Translate(shown.Hand switch
        {
            Device.Gamepad => "battle/lesson/steerPad",
            Device.Screen => "battle/lesson/steerScreen",
            _ => "battle/lesson/steer",
        }),
        Below => I18n.Translate("battle/lesson/below"),
        KeyTable.Missile => Say("battle/lesson/missile", lesson),
        KeyTable.Cannon => Say("battle/lesson/cannon", lesson),
        KeyTable.Slow => Say("battle/lesson/slow", lesson),
        _ => Say("battle/lesson/boost", lesson),
    };

    /// <summary>Text of a hint with its key. A player with mouse and keyboard gets both names, because both devices work.</summary>
    string Say(string text, string action) => I18n.Translate(text, shown.Hand is Device.Mouse or Device.Keyboard
        ? $"{KeyTable.Label(action, Device.Mouse)} / {KeyTable.Label(action, Device.Keyboard)}"
        : logic.controls!.KeyOf(action));

    /// <summary>True for a target on the ground that is out of range and so steeply below that turning alone never brings it into the crosshair.</summary>
    static bool IsFarBelow(UnitWrap? target, Vector3 here) => target is { unitAction.unitType: not UnitType.AIPlane }
        && here - target.Object.Position is { Y: > GunRange } way && (way with { Y = 0f }).Length() < way.Y;

    /// <summary>True for a plane ahead that flies away from the player, who needs a boost to catch up with it.</summary>
    static bool FliesAhead(UnitWrap? target, SceneObject plane) => target is { unitAction.unitType: UnitType.AIPlane }
        && Vector3.Dot(target.Object.Forward, plane.Forward) > 0f
        && Vector3.Dot(Vector3.Normalize(target.Object.Position - plane.Position), plane.Forward) > Ahead;

    /// <param name="ahead">direction in which enemies count; default for all directions</param>
    static float Nearest(Vector3 here, Vector3 ahead = default)
    {
        float nearest = float.MaxValue;
        foreach (UnitWrap unit in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (!unit.Exists())
                continue;
            Vector3 way = unit.Object.Position - here;
            float distance = way.Length();
            if (distance < nearest && (ahead == default || Vector3.Dot(way, ahead) > Ahead * distance))
                nearest = distance;
        }
        return nearest;
    }
}
