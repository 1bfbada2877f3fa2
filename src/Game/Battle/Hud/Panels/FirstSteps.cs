namespace Saltwing.Game;

/// <summary>Tells a newcomer one thing at a time, when it is of use, and until he has done it: players do not read a card of keys before a
/// battle.</summary>
public sealed class FirstSteps : Component
{
    /// <summary>Seconds of steering after which a newcomer has got it, and the share of the stick that counts.</summary>
    const float SteerSeconds = 1.5f, SteerShare = 0.3f;
    const float GunRange = 900f, FarAway = 1300f;

    /// <summary>A newcomer who has turned for so many seconds, with an enemy so near, goes round in circles.</summary>
    const float CircleSeconds = 6f;

    /// <summary>Cosine of the angle to the nose within which an enemy flies ahead.</summary>
    const float Ahead = 0.85f;

    /// <summary>Seconds that a hint stays at least, unless something urgent takes its place: it has to be read.</summary>
    const float Stays = 3f;

    /// <summary>Missions of the first chapter: a player who has won so many is no newcomer.</summary>
    const int Missions = 5;

    /// <summary>A newcomer who has not done something after so many seconds of reading about it fights in another way.</summary>
    const float Patience = 20f;

    /// <summary>Lessons that teach no key; all others are called like the action of theirs.</summary>
    const string Steer = "Steer", Below = "Below";

    FightPage.FighterMainFrame page = null!;
    FightMainPageLogic logic = null!;
    bool fired, launched, boosted, slowed, locked;
    float steered, turning, above, missileTold, cannonTold, boostTold, slowTold, belowTold;
    (string? Lesson, Device Hand) shown;
    double until;

    public void Init(FightPage.FighterMainFrame view, FightMainPageLogic owner)
    {
        (page, logic) = (view, owner);
        page.lessonGroup.Visible = false;
        // a player who has won this stage knows all this, and the school explains it itself
        Enabled = !PreFightInfo.Instance.PvpMode && PreFightInfo.Instance.GameMode != GameModes.Map_Guide
            && GameDataManager.curSingleModeId < PreFightInfo.Instance.GameStageID && GameDataManager.gameDataStageDic.Count < Missions;
        steered = GameDataManager.gameDataStageDic.Count > 0 ? SteerSeconds : 0f;
        this.Listen(FightConst.CANNON_FIRE, on => fired |= on);
        this.Listen(FightConst.MISSILE_FIRE, () => launched |= locked);
    }

    protected override void OnUpdate()
    {
        if (logic.IsUrgent || logic.controls is not { Flying: true }
            || FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is not { speedCtrl: not null } plane)
        {
            page.lessonGroup.Visible = false;
            return;
        }
        string? lesson = Next(plane);
        if (page.lessonGroup.Visible && Clock.Time < until)
            lesson = shown.Lesson;
        else if (lesson is not null && (!page.lessonGroup.Visible || lesson != shown.Lesson))
            until = Clock.Time + Stays;
        page.lessonGroup.Visible = lesson is not null;
        // it names what the player has in his hands, also when he takes something else
        if ((lesson, logic.controls.Hand) is var now && now == shown)
            return;
        shown = now;
        if (lesson is not null)
            page.lessonText.Text = Words(lesson);
    }

    string? Next(MyPlaneBehaviour plane)
    {
        if (JoyStick.Pushed.Length() > SteerShare)
            steered += Clock.Delta;
        turning = MathF.Abs(JoyStick.Pushed.X) > SteerShare ? turning + Clock.Delta : 0f;
        boosted |= plane.IsSpeedUp;
        slowed |= plane.speedCtrl.speedDown;
        locked = plane.targetLockerManager.GetAirTargets() is { Count: > 0 };
        if (steered < SteerSeconds)
            return Steer;
        Vector3 here = plane.Object.Position;
        UnitWrap? target = plane.targetLockerManager.Chosen.Unit?.Get<UnitWrap>();
        above = IsFarBelow(target, here) ? above + Clock.Delta : 0f;
        return Due(!launched && locked, ref missileTold) ? KeyTable.Missile
            : Due(!fired && Nearest(here, plane.Object.Forward) < GunRange, ref cannonTold) ? KeyTable.Cannon
            : Due(above > CircleSeconds && Nearest(here) > GunRange, ref belowTold) ? Below
            : Due(!slowed && turning > CircleSeconds && Nearest(here) < FarAway, ref slowTold) ? KeyTable.Slow
            : Due(!boosted && turning == 0f && FliesAhead(target, plane.Object) && Nearest(here) > FarAway, ref boostTold) ? KeyTable.Boost
            : null;
    }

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

    /// <summary>One hand on the mouse, the other on the keys: both can do it.</summary>
    string Say(string text, string action) => I18n.Translate(text, shown.Hand is Device.Mouse or Device.Keyboard
        ? $"{KeyTable.Label(action, Device.Mouse)} / {KeyTable.Label(action, Device.Keyboard)}"
        : logic.controls!.KeyOf(action));

    /// <summary>Out of reach, and more below than aside: turning never brings it before the nose.</summary>
    static bool IsFarBelow(UnitWrap? target, Vector3 here) => target is { unitAction.unitType: not UnitType.AIPlane }
        && here - target.Object.Position is { Y: > GunRange } way && (way with { Y = 0f }).Length() < way.Y;

    /// <summary>Only planes have to be caught up with, and not those that come.</summary>
    static bool FliesAhead(UnitWrap? target, SceneObject plane) => target is { unitAction.unitType: UnitType.AIPlane }
        && Vector3.Dot(target.Object.Forward, plane.Forward) > 0f
        && Vector3.Dot(Vector3.Normalize(target.Object.Position - plane.Position), plane.Forward) > Ahead;

    /// <param name="ahead">counts only those who are there; none: all around</param>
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
