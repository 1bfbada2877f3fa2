using Saltwing.Engine.Ui;
using User = qxmsg.MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R._USER;

namespace Saltwing.Game.RoomView;

// A seat of a room: who sits there, and what he says. Both kinds show the same, one beside a column, one as a card.

static class Seats
{
    const float BubbleSeconds = 2.5f;

    public static void Fill(User? user, bool open, UiLoader plane, UiText name, UiText level, UiLoader badge, UiText rank, UiLoader invite, UiText ready)
    {
        Configs.PlaneSkinData? skin = user is null ? null : PlaneSkinMgr.GetInst().GetSkin(Digits.Of(user.nPSkinId));
        Configs.rankData? row = user is null ? null : RankMgr.GetInst().GetRankData(user.nRankLevel);
        plane.Url = skin is null ? "" : ResPaths.IconSkin + skin.icon;
        name.Text = user?.strNick ?? "";
        level.Text = user is null ? "" : I18n.Translate("menu/level", user.nLevel);
        badge.Url = row is null ? "" : ResPaths.IconBadge + row.icon;
        rank.Text = row?.name ?? "";
        invite.Visible = user is null && open;
        ready.Text = user is null ? "" : user.byOwner == 1 ? I18n.Translate("room/owner") : user.eStatus == ETUS.ETU_READY ? I18n.Translate("room/isReady") : "";
    }

    public static void Say(UiTitled bubble, string text)
    {
        if (bubble.Visible)
            return;
        (bubble.Visible, bubble.Title) = (true, text);
        UiObject.Root.Timers.Once(BubbleSeconds, () => bubble.Visible = false);
    }
}

partial class SmallUserItem
{
    public User? User { get; private set; }

    public void SetData(User? user, bool open)
    {
        User = user;
        Alpha = open ? 1f : 0.4f;
        loader_Lock.Visible = !open;
        img_HouseOwner.Visible = user?.byOwner == 1;
        rankBg.Visible = user is not null;
        Seats.Fill(user, open, loader_Icon, txt_Name, txt_Lv, loader_RankIcon, txt_Rank, loader_Invite, txtIsCheck);
    }

    public void ShowChatBubble(string text) => Seats.Say(txt_QuickChat, text);
}

partial class LeftUserItem
{
    public User? User { get; private set; }

    public void SetData(User? user, bool open)
    {
        User = user;
        Alpha = open ? 1f : 0.4f;
        loader_Lock.Visible = !open;
        img_HouseOwner.Visible = user?.byOwner == 1;
        Seats.Fill(user, open, loader_Icon, txt_Name, txt_Lv, loader_RankIcon, txt_Rank, loader_Invite, txtIsCheck);
    }

    public void ShowChatBubble(string text) => Seats.Say(txt_QuickChat, text);
}

partial class RoomInfoPart
{
    /// <summary>Map 0 is any of the mode.</summary>
    public void SetData(int map, int mode)
    {
        Configs.ModeData? row = ModeDataMgr.GetInst().tableData.Find(mode);
        txt_Mode.Text = $"{row?.name}, {MapDataMgr.GetInst().GetByKey(Digits.Of(map)).mapTitle}";
        mapIconCom.loader_MapIcon.Url = "icon:wave";
        txt_RoleNum.Text = row is null ? "" : $"{row.playerNum / 2} / {row.playerNum / 2}";
        txt_BattleTime.Text = row is null ? "" : TimeUtil.FormatHms(row.battleTime)[3..];
        txt_BattleCondition.Text = row is null ? ""
            : I18n.Translate(row.detailMode == (int)PvpModes.StrongHold ? "pvp/goalHolds" : "pvp/goalKills", row.victoryValue, row.battleTime / 60);
    }
}

/// <summary>Counts the seconds of a search.</summary>
partial class RoomMatchPart
{
    int matchSeconds;

    public void StartMatchTimer()
    {
        (Alpha, Visible) = (1f, true);
        if (Root.Timers.Has(OnMatchTick))
            return;
        OnMatchTick();
        Root.Timers.Add(1f, 0, OnMatchTick);
    }

    public void StopMatchTimer()
    {
        (Alpha, Visible) = (0f, false);
        Root.Timers.Remove(OnMatchTick);
        matchSeconds = 0;
    }

    public override void Dispose()
    {
        Root.Timers.Remove(OnMatchTick);
        base.Dispose();
    }

    void OnMatchTick() => txt_MatchTime.Text = I18n.Translate("menu/matching", matchSeconds++);
}
