/*
 * Lobby events are bound to the static methods of Requests, which get the event's arguments
 * unchanged. Created registers everything in one go, including the listeners for answers and for
 * the link, which work in the opposite direction. A new wish needs an event, a listener in one of
 * the Hear methods and a method that sends it; the listener's type arguments have to match that
 * method's parameters.
 */
using static Saltwing.Game.ReceiveMsg;
using static Saltwing.Game.Requests;

namespace Saltwing.Game;

/// <summary>Turns the wishes of screens into requests: a screen posts SEND_… on the lobby bus and knows nothing of the
/// network.</summary>
public sealed partial class EventNotifyLogic : MonoSingleton<EventNotifyLogic>
{
    /// <summary>
    /// The subscription names a static method and would outlast this object: entering the lobby
    /// would still send the request after the release, and another Created would make it go out
    /// twice.
    /// </summary>
    public override void Release() => SceneMgr.EnteringLobby -= NetSendUpdateWeaponBullet;

    protected override void Created()
    {
        // what was shot in a battle is gone
        SceneMgr.EnteringLobby += NetSendUpdateWeaponBullet;
        // The first four calls pass wishes on to the network; the last two take in what comes back
        // from it.
        HearAccount();
        HearTeams();
        HearFriends();
        HearGoods();
        HearAnswers();
        HearLink();
    }

    void HearAccount()
    {
        this.ListenLobby(SEND_GET_RANDOM_NICKNAME, NetSendGetRandomNickname);
        this.ListenLobby<int>(SEND_GAME_PING, NetSendGamePing);
        this.ListenLobby<int>(SEND_GAME_GET_USERINFO, NetSendGetUserInfo);
        this.ListenLobby<int>(SEND_GAME_STAGE_INFO, NetSendUpdateGameStage);
    }

    void HearTeams()
    {
        this.ListenLobby<ushort, ushort, byte>(SEND_CREATE_TEAM, NetSendCreateTeam);
        this.ListenLobby<int, byte>(SEND_ENTER_TEAM, NetSendEnterTeam);
        this.ListenLobby(SEND_LEAVE_TEAM_OWNER, NetSendLeaveTeamByOwner);
        this.ListenLobby<int, byte>(SEND_CHANGE_TROOP, NetSendChangeTroop);
        this.ListenLobby(SEND_READY, NetSendReady);
        this.ListenLobby(SEND_UNREADY, NetSendUnReady);
        this.ListenLobby(SEND_START_BATTLE, NetSendStartBattle);
        this.ListenLobby(SEND_LEAVE_ROOM_OWNER, NetSendLeaveRoomByOwner);
        // whichever of the two the player was in
        this.ListenLobby(LEAVE_BATTLE, () =>
        {
            // Both posts are heard by the listeners registered above, so leaving a battle ends in
            // NetSendLeaveRoomByOwner and then NetSendLeaveTeamByOwner, just as if a screen had
            // posted the two wishes itself.
            Answering.Post(SEND_LEAVE_ROOM_OWNER);
            Answering.Post(SEND_LEAVE_TEAM_OWNER);
        });
    }

    void HearFriends()
    {
        this.ListenLobby<int, string>(SEND_ADD_FRIEND, NetSendAddFriend);
        this.ListenLobby<int>(SEND_DEL_FRIEND, NetSendDelFriend);
        this.ListenLobby<int>(SEND_ACCEPT_ADD_FRIEND, NetSendAcceptAddFriend);
        this.ListenLobby<int>(SEND_REFUSE_ADD_FRIEND, NetSendRefuseAddFriend);
        this.ListenLobby<int, byte>(SEND_SET_FOLLOW_FRIEND, NetSendSetFollowFriend);
        this.ListenLobby<int, byte>(SEND_SET_BLACKLIST_FRIEND, NetSendSetBlacklistFriend);
        this.ListenLobby(SEND_FRIEND_RECOMMEND, NetSendFriendRecommend);
        this.ListenLobby<string>(SEND_SEARCH_FRIEND, NetSendSearchFriend);
        // This wish and the next carry no argument, while accepting or refusing a single request
        // passes an int.
        this.ListenLobby(SEND_ALL_ACCECT, NetSendAllAccect);
        this.ListenLobby(SEND_ALL_REFUSE, NetSendAllRefuse);
        this.ListenLobby<int, int, string>(SEND_CHAT_DATA, NetSendChatData);
        this.ListenLobby<int>(SEND_DEL_FRIEND_CHAT_MSG, NetSendDelFriendChatMsg);
    }

    void HearGoods()
    {
        this.ListenLobby<int, int>(SEND_BUY_SHOP, NetSendBuyShop);
        this.ListenLobby<int>(SEND_THEME_ROLL, NetSendThemeRoll);
        // Where an event carries several ints, only their order tells them apart, and the compiler
        // does not notice when two are swapped.
        this.ListenLobby<int, int>(SEND_PLANE_UP_GRADE, NetSendPlaneUpGrade);
        this.ListenLobby<int, int, int>(SEND_REFORM, NetSendReform);
        // For this event and the next the screen has already built the whole message, so it goes
        // straight to TcpManager.SendMsg without a method in Requests.
        this.ListenLobby<MSG_QX_CHIP_PAGE_SET_CHIPID_ONE>(SEND_CHIP_PLACE, TcpManager.SendMsg);
        this.ListenLobby<MSG_QX_GAME_MODIFY_CHIP_PAGE>(SEND_RECOMMEND_CHIP, TcpManager.SendMsg);
        this.ListenLobby<int, int>(SEND_CHIP_PAGE_EQUP, NetSendChipPageEquip);
        this.ListenLobby<int, int, string>(SEND_CHIP_PAGE_RENAME, NetSendChipPageRename);
        this.ListenLobby<int, int>(SEND_CHIP_ONEKEY_UNLOCK, NetSendChipOnekeyUnload);
        this.ListenLobby<List<MSG_QX_CHIP_SELL_LIST._ITEM>>(SEND_CHIP_SELL, NetSendChipSell);
        this.ListenLobby<int, int, List<MSG_QX_CHIP_LEVEL._CHIP>>(SEND_CHIP_LEVLEUP, NetSendChipLevelUp);
    }
}
