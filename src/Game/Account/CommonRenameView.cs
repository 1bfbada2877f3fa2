using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A new pilot chooses a name. One is proposed, so that a single press is enough; whoever types gets
/// his own instead.</summary>
public sealed class CommonRenameView : SimpleWindow
{
    string nickName = "";
    bool busy;

    CommonView.InitSceneRenameFrame renameFrame => (CommonView.InitSceneRenameFrame)ContentPane!;

    protected override string PackageName => "CommonView";

    protected override string ComponentName => "InitSceneRenameFrame";

    protected override void OnInit()
    {
        base.OnInit();
        this.ListenLobby(ReceiveMsg.RECEIVE_FIRSTRENAME_SUCCESS, SendCreateRole);
        // without a name there is no way on
        renameFrame.frame.closeButton.OnClick.Add(NoticeMgr.Instance.AskQuit);
        renameFrame.okBtn.OnClick.Add(OnCreateRoleOk);
        renameFrame.cancelBtn.OnClick.Add(ProposeName);
        renameFrame.nameCom.OnKeyDown.Add(e =>
        {
            if (e.Key is UiKey.Enter or UiKey.Accept)
                OnCreateRoleOk();
        });
        ProposeName();
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(renameFrame.nameCom);
    }

    void ProposeName()
    {
        const int Numbers = 1000;
        renameFrame.nameCom.Text = NameConfigMgr.Instance.RandomName() + World.Current.Chance.Range(1, Numbers);
    }

    void OnCreateRoleOk()
    {
        if (busy)
            return;
        busy = true;
        try
        {
            nickName = renameFrame.nameCom.Text.Trim();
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
