namespace Saltwing.Game;

/// <summary>Warns the player before the border of the battle area, where the autopilot takes over, and before collisions.</summary>
public sealed class AreaAlarm : Component
{
    /// <summary>Seconds of straight flight to the border at which the warning begins.</summary>
    const float Ahead = 6f;

    /// <summary>Shortest time in seconds that a warning is shown, so that it can be read.</summary>
    const float Stays = 0.5f;

    FightPage.FighterMainFrame page = null!;
    string leaving = "", tooHigh = "", crash = "", ground = "";
    double until;
    bool returning, lost;

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        page.areaWarning.Visible = false;
        (leaving, tooHigh) = (I18n.Translate("battle/area/leaving"), I18n.Translate("battle/area/tooHigh"));
        (crash, ground) = (I18n.Translate("battle/crash"), I18n.Translate("battle/ground"));
        this.Listen(BattleEvents.AUTO_RETURN, on =>
        {
            returning = on;
            // the plane already does what the warning asks for
            if (on)
                until = 0;
        });
        // a lost plane still falls for a while, but cannot be pulled up
        this.Listen(FightConst.PLAYER_DEAD, () => (lost, until, page.areaWarning.Visible) = (true, 0, false));
        this.Listen(FightConst.PLAYER_CREATED, _ => lost = false);
    }

    protected override void OnUpdate()
    {
        if (Warning() is { } text)
        {
            page.areaText.Text = text;
            until = Clock.RealTime + Stays;
        }
        page.areaWarning.Visible = Clock.RealTime < until;
        if (page.areaWarning.Visible)
            page.areaAlarm.Alpha = Clock.RealTime % 1.0 < 0.6 ? 1f : 0.6f;
    }

    string? Warning()
    {
        // a plane in a film cannot be pulled up either
        if (lost || FightMgr.Inst is { isInMovie: true } || FightUnitsInfo.Instance.Player is not { Destroyed: false } player
            || player.Get<PlayerPlaneCtrl>() is not { speedCtrl: not null } control)
            return null;
        if (CrashAlarm.Threatens(player, control.velocity))
            return crash;
        if (CrashAlarm.GroundAhead(player, control.velocity))
            return ground;
        Vector3 soon = player.Position + control.velocity * Ahead;
        // after a victory the player may leave the area
        if (returning || FightMainPageLogic.IsWon || !PlayerPlaneFlightRange.IsOutOfBounds(soon))
            return null;
        return PlayerPlaneFlightRange.IsOutsideArea(soon) ? leaving : tooHigh;
    }
}
