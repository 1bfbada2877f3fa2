namespace Saltwing.Game;

/// <summary>Tells a newcomer one thing at a time, when it is of use, and until he has done it: nobody reads a card of keys
/// before a battle.</summary>
public sealed class FirstSteps : Component
{
    /// <summary>Seconds of steering after which somebody has got it, and the share of the stick that counts.</summary>
    const float SteerSeconds = 1.5f, SteerShare = 0.3f;
    const float GunRange = 900f, FarAway = 1300f;

    /// <summary>A missile this near leaves just the time to read how one gets out of its way.</summary>
    const float MissileNear = 1500f;

    /// <summary>Missions of the first chapter: whoever has won so many is no newcomer.</summary>
    const int Missions = 5;

    /// <summary>Whoever has not done something after so many seconds of reading about it fights in another way.</summary>
    const float Patience = 20f;

    FightPage.FighterMainFrame page = null!;
    FightMainPageLogic logic = null!;
    bool fired, launched, boosted, locked, dodged;
    float steered, dodgeTold, missileTold, cannonTold, boostTold;

    public void Init(FightPage.FighterMainFrame view, FightMainPageLogic owner)
    {
        (page, logic) = (view, owner);
        page.lessonGroup.Visible = false;
        // who has won this stage knows all this, and the school explains it itself
        Enabled = !PreFightInfo.Instance.PvpMode && PreFightInfo.Instance.GameMode != GameModes.Map_Guide
            && GameDataManager.curSingleModeId < PreFightInfo.Instance.GameStageID && GameDataManager.gameDataStageDic.Count < Missions;
        this.Listen<bool>(FightConst.CANNON_FIRE, on => fired |= on);
        this.Listen(FightConst.MISSILE_FIRE, () => launched |= locked);
    }

    protected override void OnUpdate()
    {
        string? lesson = logic.controls is { Flying: true } && FightUnitsInfo.Instance.Player?.Get<MyPlaneBehaviour>() is { speedCtrl: not null } plane
            ? Next(plane)
            : null;
        page.lessonGroup.Visible = lesson is not null;
        if (lesson is not null && page.lessonText.Text != lesson)
            page.lessonText.Text = lesson;
    }

    string? Next(MyPlaneBehaviour plane)
    {
        if (JoyStick.Pushed.Length() > SteerShare)
            steered += Clock.Delta;
        boosted |= plane.IsSpeedUp;
        dodged |= plane.playerControl.IsSA;
        locked = plane.targetLockerManager.GetAirTargets() is { Count: > 0 };
        if (steered < SteerSeconds)
            return I18n.Translate(logic.controls!.PadSteers ? "battle/lesson/steerPad" : "battle/lesson/steer");
        Vector3 here = plane.Object.Position;
        return Due(!dodged && MissileAlarm.Nearest < MissileNear, ref dodgeTold)
                ? I18n.Translate("battle/lesson/dodge", KeyTable.Label(KeyTable.Manoeuvre, logic.controls!.PadSteers ? KeyTable.Device.Gamepad : KeyTable.Device.Keyboard))
            : Due(!launched && locked, ref missileTold) ? Say("battle/lesson/missile", KeyTable.Missile)
            : Due(!fired && Nearest(here) < GunRange, ref cannonTold) ? Say("battle/lesson/cannon", KeyTable.Cannon)
            : Due(!boosted && Nearest(here, onlyPlanes: true) is > FarAway and < float.MaxValue, ref boostTold) ? Say("battle/lesson/boost", KeyTable.Boost)
            : null;
    }

    bool Due(bool useful, ref float told)
    {
        if (!useful || told > Patience)
            return false;
        told += Clock.Delta;
        return true;
    }

    string Say(string text, string action) => I18n.Translate(text, logic.controls!.PadSteers
        ? KeyTable.Label(action, KeyTable.Device.Gamepad)
        : $"{KeyTable.Label(action, KeyTable.Device.Mouse)} / {KeyTable.Label(action, KeyTable.Device.Keyboard)}");

    /// <param name="onlyPlanes">nobody has to catch up with a building</param>
    static float Nearest(Vector3 here, bool onlyPlanes = false)
    {
        float square = float.MaxValue;
        foreach (UnitWrap unit in FightUnitsInfo.Instance.enemyUnitMangerList)
        {
            if (unit.Exists() && (!onlyPlanes || unit.unitAction.unitType == UnitType.AIPlane))
                square = MathF.Min(square, Vector3.DistanceSquared(unit.Object.Position, here));
        }
        return square == float.MaxValue ? square : MathF.Sqrt(square);
    }
}
