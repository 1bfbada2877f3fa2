namespace Saltwing.Game;

/// <summary>An invitation to another player's team.</summary>
public sealed class InviteData
{
    /// <summary>Seconds until an invitation expires and its sender can send another one.</summary>
    public const int Seconds = 30;

    public int userId, nTeamId, nInvId, nLevel, nIcon, nCTimer;
    public ushort wModelId, wMapId;
    public string strNick = "";
    public RoomMatchType curInviteType;

    /// <summary>Shows unanswered invitations, except during a battle.</summary>
    public static void ShowWaiting()
    {
        if (!SceneMgr.isFightScene && GameDataManager.beInvitedFriendDic.Count > 0)
            NoticeMgr.Instance.ShowInvateWindow(I18n.Translate("room/invitations"), InvateType.BE_INVATE_TYPE, RoomMatchType.TEAM_TYPE);
    }

    /// <summary>Keeps it in place of an earlier one from the same player.</summary>
    internal void Receive()
    {
        GameDataManager.beInvitedFriendDic[userId] = this;
        ShowWaiting();
        Answering.Post(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN);
        World.Current.Run(GrowOld());
    }

    IEnumerator<Wait> GrowOld()
    {
        yield return Wait.Wall(Seconds);
        if (GameDataManager.beInvitedFriendDic.GetValueOrDefault(userId) == this)
            Drop();
    }

    /// <summary>Removes a refused or expired invitation.</summary>
    public void Drop()
    {
        GameDataManager.beInvitedFriendDic.Remove(userId);
        Answering.Post(ReceiveMsg.DATA_REFRESH_SHOW_INVATE_BTN);
    }
}

sealed class Invitations : ServerState<Invitations>
{
    public readonly Dictionary<int, InviteData> ByInviter = [];
}

public static partial class GameDataManager
{
    /// <summary>Unanswered invitations, by sender.</summary>
    public static Dictionary<int, InviteData> beInvitedFriendDic => Invitations.Instance.ByInviter;
}
