using Saltwing.Engine.Ui;
using Saltwing.Game.Maps;
using User = qxmsg.MSG_QX_FIGHT_ORD_TEAM_DATA_INFO_R._USER;

namespace Saltwing.Game.RoomView;

/// <summary>A seat of a room with its player and his last message. Custom rooms have rows, teams have cards.</summary>
public abstract class RoomSeat : UiComponent
{
    const float BubbleSeconds = 5f, Closed = 0.4f;

    public User? User { get; private set; }

    /// <param name="open">whether the mode has this seat at all</param>
    public void SetData(User? user, bool open)
    {
        // the message of the previous player must not stay
        if (user?.nUserId != User?.nUserId)
        {
            Root.Tweens.Kill(Child<UiTitled>("txt_QuickChat"));
            Child<UiTitled>("txt_QuickChat").Visible = false;
        }
        User = user;
        (Touchable, Alpha) = (open, open ? 1f : Closed);
        GetChild("rankBg")?.Visible = user is not null;
        GetChild("txt_Free")?.Visible = user is null && open;
        Child<UiImage>("loader_Lock").Visible = !open;
        Child<UiLoader>("loader_Invite").Visible = user is null && open;
        Child<UiImage>("img_HouseOwner").Visible = user?.byOwner == 1;
        Child<UiLoader>("loader_Icon").Url = user is null ? "" : SkinIcons.GetSkinIcon(Digits.Of(user.nPSkinId));
        Basics.RankSlot.Show(user?.nRankLevel ?? 0, Child<UiLoader>("loader_RankIcon"), Child<UiText>("txt_Rank"));
        Write("txt_Name", user?.strNick);
        Write("txt_Lv", user is null ? null : I18n.Translate("menu/level", user.nLevel));
        Write("txtIsCheck", user?.byOwner == 1 ? I18n.Translate("room/owner") : user?.eStatus == ETUS.ETU_READY ? I18n.Translate("room/isReady") : null);
    }

    /// <summary>Shows a message at the seat. Ignored while another one is visible, so that each can be read.</summary>
    public void ShowChatBubble(string text)
    {
        UiTitled bubble = Child<UiTitled>("txt_QuickChat");
        if (bubble.Visible)
            return;
        (bubble.Visible, bubble.Alpha, bubble.Title) = (true, 1f, text);
        bubble.TweenAlpha(0f, BubbleSeconds).With(Ease.In).Then(OnBubbleFaded);

        void OnBubbleFaded() => bubble.Visible = false;
    }

    void Write(string place, string? text) => Child<UiText>(place).Text = text ?? "";
}

partial class RoomInfoPart
{
    /// <summary>Shows mode and map of the room. Map 0 stands for a random one.</summary>
    public void SetData(int map, int mode, bool pays)
    {
        Configs.ModeData? row = ModeDataMgr.Instance.tableData.Find(mode);
        Configs.MapData place = MapDataMgr.Instance.GetByKey(Digits.Of(map));
        txt_Mode.Text = I18n.Translate("common/pair", row?.name ?? "", place.mapTitle);
        mapIconCom.loader_MapIcon.Url = LandChart.Of(place, World.Current.View);
        mapIconCom.random.Visible = map == 0;
        txt_RoleNum.Text = row is null ? "" : I18n.Translate("room/sides", row.playerNum / 2, row.playerNum / 2);
        txt_BattleTime.Text = row is null ? "" : TimeUtil.FormatDuration(row.battleTime, 3);
        txt_BattleCondition.Text = row?.Goal ?? "";
        txt_NoPay.Visible = !pays;
    }
}
