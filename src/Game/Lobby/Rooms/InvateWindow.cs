using Saltwing.Engine.Ui;
using Saltwing.Game.Basics;

namespace Saltwing.Game
{
    public enum InvateType { INVATE_TYPE, BE_INVATE_TYPE }

    /// <summary>Friends who can be invited, or the invitations that wait for an answer.</summary>
    public sealed class InvateWindow : PopupWindow
    {
        Basics.InvateWindow? content;
        string title = "";
        InvateType type;
        RoomMatchType room;
        List<InviteData> invitations = [];
        List<MSG_QX_FRIEND_DATA_UPDATE_R> friends = [];

        public override bool ComesByItself => type == InvateType.BE_INVATE_TYPE;

        public void SetData(string newTitle, InvateType newType, RoomMatchType newRoom) => (title, type, room) = (newTitle, newType, newRoom);

        protected override UiComponent CreateContent()
        {
            content = Basics.InvateWindow.CreateInstance();
            content.list_Invate.ItemProvider = ItemUrl;
            content.list_Invate.SetVirtual();
            content.list_Invate.ItemRenderer = RenderItem;
            content.ListenLobby(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN, RefreshList);
            content.ListenLobby(ReceiveMsg.DATA_REFRESH_FRIEND_INFO, RefreshList);
            return content;
        }

        protected override void OnShown()
        {
            base.OnShown();
            RefreshList();
        }

        /// <summary>A player who closes it wants none of them.</summary>
        protected override void OnHide()
        {
            base.OnHide();
            GameDataManager.beInvitedFriendDic.Clear();
        }

        void RefreshList()
        {
            if (!IsShowing)
                return;
            invitations = [.. GameDataManager.beInvitedFriendDic.Values];
            friends = [.. GameDataManager.basicFriendDataInfo.Friends.Where(static friend => friend.byOnline == 1)];
            bool asked = type == InvateType.BE_INVATE_TYPE;
            content!.txt_Title.Text = title;
            content.nobody.Visible = !asked && friends.Count == 0;
            content.list_Invate.ItemCount = 0;
            content.list_Invate.ItemCount = asked ? invitations.Count : friends.Count;
            if (asked && invitations.Count == 0)
                Hide();
        }

        string ItemUrl(int index) => type == InvateType.BE_INVATE_TYPE ? "ui://Basics/BeInvateFriendItem" : "ui://Basics/InvateFriendItem";

        void RenderItem(int index, UiObject row)
        {
            if (row is BeInvateFriendItem invitation)
                invitation.SetData(invitations[index]);
            else
                ((InvateFriendItem)row).SetData(friends[index], room);
        }
    }

    public sealed partial class NoticeMgr
    {
        InvateWindow? invateWindow;

        public void ShowInvateWindow(string title, InvateType type, RoomMatchType room)
        {
            Made(ref invateWindow).SetData(title, type, room);
            invateWindow!.Show();
        }

        public void HideInvateWindow() => invateWindow?.Hide();
    }
}

namespace Saltwing.Game.Basics
{
    partial class InvateFriendItem
    {
        const int PauseSeconds = 30;

        MSG_QX_FRIEND_DATA_UPDATE_R friend = new();
        RoomMatchType room;

        int CooldownLeft => GameDataManager.basicFriendDataInfo.FriendCountingDic.GetValueOrDefault(friend.nFriendId) - TimeUtil.ServerNow();

        public void SetData(MSG_QX_FRIEND_DATA_UPDATE_R who, RoomMatchType newRoom)
        {
            (friend, room) = (who, newRoom);
            loader_Portrait.Url = ItemURLUtil.GetItemUrl(friend.nIconId);
            label_Name.Text = friend.strNick;
            label_Lv.Text = I18n.Translate("menu/level", friend.nLevel);
            label_OnLineState.Text = I18n.Translate(friend.eStatus == ECAUS.ECU_IDLE ? "friend/online" : "room/fighting");
            OnCooldownTick();
        }

        public override void Dispose()
        {
            Root.Timers.Remove(OnCooldownTick);
            base.Dispose();
        }

        partial void OnConstructed()
        {
            btn_InvateFriend.OnClick.Add(OnInviteClick);
            Root.Timers.Add(1f, 0, OnCooldownTick);
        }

        void OnInviteClick()
        {
            SendInvite();
            StartCooldown();
        }

        void StartCooldown()
        {
            GameDataManager.basicFriendDataInfo.FriendCountingDic[friend.nFriendId] = TimeUtil.ServerNow() + PauseSeconds;
            OnCooldownTick();
        }

        void SendInvite()
        {
            if (room == RoomMatchType.RANK_TYPE)
                BasicRankProxy.Instance.SendRankTeamInvFriend(friend.nFriendId);
            else
                Requests.NetSendInvateFriend(friend.nFriendId);
        }

        void OnCooldownTick()
        {
            int left = CooldownLeft;
            btn_InvateFriend.Visible = left <= 0;
            btn_BeInvateFriend.Visible = left > 0;
            btn_BeInvateFriend.Title = I18n.Translate("room/invited", left);
        }
    }

    partial class BeInvateFriendItem
    {
        InviteData invitation = new();

        public void SetData(InviteData data)
        {
            invitation = data;
            string mode = ModeDataMgr.Instance.tableData.Find(data.wModelId)?.name ?? Digits.Of(data.wModelId);
            label_InvateTxt.Text = I18n.Translate("room/invitation", data.strNick, mode, MapDataMgr.Instance.GetByKey(Digits.Of(data.wMapId)).mapTitle,
                TimeUtil.FormatServerTime(data.nCTimer, "HH:mm"));
        }

        partial void OnConstructed()
        {
            btn_ok.OnClick.Add(OnAccept);
            btn_cancel.OnClick.Add(OnRefuseClick);
        }

        void OnAccept()
        {
            NoticeMgr.Instance.HideInvateWindow();
            if (invitation.curInviteType == RoomMatchType.RANK_TYPE)
                BasicRankProxy.Instance.SendRankTeamEnter(invitation.nTeamId);
            else
                Requests.NetSendEnterTeam(invitation.nTeamId, 0);
        }

        void OnRefuseClick()
        {
            GameDataManager.beInvitedFriendDic.Remove(invitation.userId);
            Answering.Post(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN);
        }
    }
}
