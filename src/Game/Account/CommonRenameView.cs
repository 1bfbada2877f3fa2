using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Asks a new player for a name. A random one is already filled in.</summary>
public sealed class CommonRenameView : SimpleWindow<CommonView.InitSceneRenameFrame>
{
    string nickName = "";
    bool busy;

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(ReceiveMsg.RECEIVE_FIRSTRENAME_SUCCESS, SendCreateRole);
        // the game needs a name, so closing this window means quitting
        Pane.frame.closeButton.OnClick.Add(NoticeMgr.Instance.AskQuit);
        Pane.okBtn.OnClick.Add(OnCreateRoleOk);
        Pane.cancelBtn.OnClick.Add(OnAnotherName);
        Pane.nameCom.OnKeyDown.Add(e =>
        {
            if (e.Key is UiKey.Enter or UiKey.Accept)
                OnCreateRoleOk();
        });
        ProposeName();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.nameCom);
    }

    /// <summary>With keys or gamepad the focus stays on the button, so that the player can press it again.</summary>
    void OnAnotherName()
    {
        ProposeName();
        if (!Root.KeysInUse)
            Root.Focus(Pane.nameCom);
    }

    void ProposeName()
    {
        const int Numbers = 1000;
        Pane.nameCom.Text = NameConfigMgr.Instance.RandomName() + World.Current.Chance.Range(1, Numbers);
    }

    void OnCreateRoleOk()
    {
        if (busy)
            return;
        busy = true;
        // if the name is refused, the player types another one
        Root.Focus(Pane.nameCom);
        try
        {
            nickName = Pane.nameCom.Text.Trim();
            if (nickName.Length == 0)
                NoticeMgr.Instance.ShowTip(I18n.Translate("start/nameEmpty"));
            else
                BasicGameProxy.Instance.SendCheckNick(nickName);
        }
        finally
        {
            busy = false;
        }
    }

    void SendCreateRole()
    {
        BasicPlayerInfo player = GameDataManager.basicPlayerInfo;
        player.strNick = nickName;
        Requests.NetSendCreateRole(player.nSId, player.nLangId, nickName, "");
        CloseAndContinue();
    }

    void CloseAndContinue()
    {
        BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.RECEIVE_CLICK_INTOGAME);
        UIWindowManager.Instance.GoBack();
        Close();
    }
}
