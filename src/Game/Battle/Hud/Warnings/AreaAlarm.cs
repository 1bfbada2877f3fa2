namespace Saltwing.Game;

/// <summary>Calls the player back before the plane turns round by itself.</summary>
public sealed class AreaAlarm : Component
{
    /// <summary>Seconds of straight flight until the edge.</summary>
    const float Ahead = 6f;

    FightPage.FighterMainFrame page = null!;
    bool returning;

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        page.areaWarning.Visible = false;
        page.areaText.Text = I18n.Translate("battle/area/leaving");
        this.Listen<bool>(BattleEvents.AUTO_RETURN, on => returning = on);
    }

    protected override void OnUpdate()
    {
        bool leaving = !returning && FightUnitsInfo.inst.Player is { Destroyed: false } player
            && player.Get<PlayerPlaneFlightRange>() is { } range && player.Get<PlayerPlaneCtrl>() is { speedCtrl: not null } control
            && Leaves(player, range, control.velocity * Ahead);
        page.areaWarning.Visible = leaving;
        if (leaving)
            page.areaAlarm.Alpha = Clock.RealTime % 1.0 < 0.6 ? 1f : 0.6f;
    }

    static bool Leaves(SceneObject player, PlayerPlaneFlightRange range, Vector3 way) =>
        range.IsOutsideArea(player.Position + way) || player.Position.Y + way.Y >= TerrainFlyRange.maxHeigh;
}
