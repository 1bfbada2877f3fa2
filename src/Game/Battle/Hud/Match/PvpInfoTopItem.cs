/*
 * Keeps one pilot's plate up to date for PvpInfoCom, which calls Init first, because the other
 * methods need the plate and the buff row that it stores. SetData sets the plate up for a pilot
 * with or without a plane, and Show follows later changes of the unit. SetReviveTime empties the
 * hull bar and starts a countdown to a fixed end in wall time.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Plate of one pilot: plane, hull, and the time until the next plane.</summary>
public sealed class PvpInfoTopItem : Component
{
    const float Refresh = 0.3f;

    FightPage.PvpPlate plate = null!;
    TeamBuffIcons buffs = null!;
    Routine? countdown;

    public void Init(FightPage.PvpPlate item)
    {
        plate = item;
        plate.reviveGroup.Visible = false;
        buffs = new TeamBuffIcons(plate.buffList, withLevels: true);
    }

    /// <param name="plane">null while the pilot has none</param>
    public void SetData(PlayerConfigure pilot, UnitBehaviour? plane)
    {
        plate.skinIcon.Url = SkinIcons.GetSkinIcon(pilot.SkinId);
        plate.hpBar.Colour = pilot.UserId == GameDataManager.basicPlayerInfo.UserIdText ? Palette.Own : PvpInfoCom.ColourOf(pilot.Camp);
        // The countdown shows this group only once, at its start, so the group stays hidden even
        // if an older routine is still running.
        plate.reviveGroup.Visible = false;
        if (plane is null)
            SetBlood(0f);
        else
            Show(plane);
    }

    public void SetBlood(float share) => plate.hpBar.FillAmount = share;

    public void Show(UnitBehaviour unit)
    {
        SetBlood(unit.HpPercent());
        SetTeamBuff(unit.teamBuffs);
    }

    /// <summary>
    /// TeamBuffIcons keeps this dictionary itself and reads the levels from it when it draws the
    /// icons.
    /// </summary>
    public void SetTeamBuff(Dictionary<string, int> levels) => buffs.Show(levels);

    public void SetReviveTime(int milliseconds)
    {
        SetBlood(0f);
        countdown?.Stop();
        countdown = Run(LeftTimeCountDown(World.Clock.Wall + milliseconds * 0.001));
    }

    /// <summary>
    /// Seconds are cut and not rounded up: 4.9 shows 4, and the last second shows 0. An end that
    /// has already passed skips the loop and hides the group again.
    /// </summary>
    IEnumerator<Wait> LeftTimeCountDown(double end)
    {
        plate.reviveGroup.Visible = true;
        for (double left; (left = end - World.Clock.Wall) >= 0;)
        {
            plate.reviveTimeText.Text = Digits.Of((int)left);
            yield return Refresh;
        }
        plate.reviveGroup.Visible = false;
    }
}

/// <summary>Pictures of planes with their skins.</summary>
static class SkinIcons
{
    public static string GetSkinIcon(string? skin) => PlaneSkinMgr.Instance.GetSkin(skin) is { } row ? ResPaths.IconSkin + row.icon : "";
}
