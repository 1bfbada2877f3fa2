namespace Saltwing.Game;

/// <summary>An invitation to somebody's team.</summary>
public sealed class InviteData
{
    public int userId, nTeamId, nInvId, nLevel, nIcon, nCTimer;
    public ushort wModelId, wMapId;
    public string strNick = "";
    public RoomMatchType curInviteType;

    /// <summary>Keeps it in place of an earlier one from the same player. A battle is not disturbed.</summary>
    internal void Receive()
    {
        GameDataManager.beInvitedFriendDic[userId] = this;
        if (!SceneMgr.isFightScene)
            NoticeMgr.inst.ShowInvateWindow(I18n.Translate("room/invitations"), InvateType.BE_INVATE_TYPE, curInviteType);
        Answering.Post(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN);
    }
}

sealed class Invitations : ServerState<Invitations>
{
    public readonly Dictionary<int, InviteData> ByInviter = [];
}
