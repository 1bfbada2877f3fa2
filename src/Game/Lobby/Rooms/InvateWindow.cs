/*
 * Shows one popup in two roles: online friends to invite, or received invitations. NoticeMgr keeps
 * a single window and sets its role before showing it. RefreshList copies the data into lists, and
 * the row renderers read those copies by index; events from the lobby trigger it again while the
 * window is open.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.Basics;

namespace Saltwing.Game;

public enum InvateType { INVATE_TYPE, BE_INVATE_TYPE }

/// <summary>Friends to invite, or invitations that the player has not answered.</summary>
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
        content!.list_Invate.Scroll!.ToTop();
    }

    /// <summary>Refuses all invitations, because the player has closed the window without accepting one.</summary>
    protected override void OnHide()
    {
        base.OnHide();
        // GrowOld finds no entry for these invitations afterwards, so their expiry does nothing.
        GameDataManager.beInvitedFriendDic.Clear();
    }

    void RefreshList()
    {
        // The listeners stay registered while the window is hidden, so events can arrive then.
        if (!IsShowing)
            return;
        invitations = [.. GameDataManager.beInvitedFriendDic.Values];
        friends = [.. GameDataManager.basicFriendDataInfo.Friends.Where(static friend => friend.byOnline == 1)];
        bool asked = type == InvateType.BE_INVATE_TYPE;
        content!.txt_Title.Text = title;
        content.nobody.Visible = !asked && friends.Count == 0;
        content.list_Invate.ItemCount = asked ? invitations.Count : friends.Count;
        // Dropping the last invitation posts the event that leads here, so refusing it or letting
        // it expire closes the window.
        if (asked && invitations.Count == 0)
            Hide();
    }

    string ItemUrl(int index) => type == InvateType.BE_INVATE_TYPE ? "ui://Basics/BeInvateFriendItem" : "ui://Basics/InvateFriendItem";

    /// <summary>
    /// ItemUrl picks the row's kind from type, so the row's class tells which list the index
    /// belongs to.
    /// </summary>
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
        // The role must be set before Show, because OnShown fills the list from it.
        Made(ref invateWindow).SetData(title, type, room);
        invateWindow!.Show();
    }

    public void HideInvateWindow() => invateWindow?.Hide();
}
