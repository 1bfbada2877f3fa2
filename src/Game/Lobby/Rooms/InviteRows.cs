/*
 * Draws the two kinds of row in the invitation window and sends the player's answer or invitation.
 * A friend's row checks once a second whether he has joined and how long the wait lasts; its end
 * is stored by friend in shared data, so it outlives the row. Ranked teams go through
 * BasicRankProxy, others through Requests.
 */
namespace Saltwing.Game.Basics;

/// <summary>A friend to invite. After an invitation the button is disabled for a while.</summary>
partial class InvateFriendItem
{
    MSG_QX_FRIEND_DATA_UPDATE_R friend = new();
    RoomMatchType room;

    /// <summary>
    /// Seconds left, from a stored end time. An invitation at 1000 stores 1030, so 18 are left at
    /// 1012. A friend without an entry counts as 0, which gives a negative result and so no wait.
    /// </summary>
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
        // Without this the timer would go on calling a row that has been disposed.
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
        GameDataManager.basicFriendDataInfo.FriendCountingDic[friend.nFriendId] = TimeUtil.ServerNow() + InviteData.Seconds;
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
        // Ranked and ordinary teams are stored in different places, so the room type decides where
        // to look for the friend.
        txt_Joined.Visible = room == RoomMatchType.RANK_TYPE
            ? BasicRankProxy.Instance._msg_qx_rank_team_data_info_r.ltUser.Exists(user => user.nUserId == friend.nFriendId)
            : GameDataManager.basicTeamDataInfo.Users.Exists(user => user.nUserId == friend.nFriendId);
        // One of the three controls is visible at a time: joined comes first, then the countdown
        // while left is above 0, otherwise the invite button, which returns at exactly 0.
        btn_InvateFriend.Visible = !txt_Joined.Visible && left <= 0;
        btn_BeInvateFriend.Visible = !txt_Joined.Visible && left > 0;
        btn_BeInvateFriend.Title = I18n.Translate("room/invited", left);
    }
}

/// <summary>A received invitation.</summary>
partial class BeInvateFriendItem
{
    InviteData invitation = new();

    public void SetData(InviteData data)
    {
        invitation = data;
        // A mode missing from the table is shown by its number.
        string mode = ModeDataMgr.Instance.tableData.Find(data.wModelId)?.name ?? Digits.Of(data.wModelId);
        string key = data.curInviteType == RoomMatchType.RANK_TYPE ? "room/rankedInvitation" : "room/invitation";
        label_InvateTxt.Text = I18n.Translate(key, data.strNick, mode, MapDataMgr.Instance.GetByKey(Digits.Of(data.wMapId)).mapTitle,
            TimeUtil.FormatServerTime(data.nCTimer, "HH:mm"));
    }

    partial void OnConstructed()
    {
        btn_ok.OnClick.Add(OnAccept);
        btn_cancel.OnClick.Add(OnRefuseClick);
    }

    void OnAccept()
    {
        // Hiding the window clears all waiting invitations, but this row still holds its own, so
        // the team's id can be read below.
        NoticeMgr.Instance.HideInvateWindow();
        if (invitation.curInviteType == RoomMatchType.RANK_TYPE)
            BasicRankProxy.Instance.SendRankTeamEnter(invitation.nTeamId);
        else
            Requests.NetSendEnterTeam(invitation.nTeamId, 0);
    }

    void OnRefuseClick() => invitation.Drop();
}
