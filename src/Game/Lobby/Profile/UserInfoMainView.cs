/*
 * Shows a player's profile and lets the player change the own name. Build shows the name that is
 * known locally and requests the rest; SHOW_USER_INFO_VIEW and REFESH_NICK then redraw the page
 * from BasicGameProxy's userInfo. A new name goes from the input notice to CheckName, which sends
 * it only if it passes the local checks.
 */
using Saltwing.Game.UserInfoView;

namespace Saltwing.Game;

/// <summary>The player's profile and statistics, beside the plane.</summary>
public sealed class UserInfoMainView : Screen<UserInfoFrame>
{
    static int RenamePrice => parameterMagr.Instance.GetById(parameterMagr.NewName).value;

    static BasicPlayerInfo Player => GameDataManager.basicPlayerInfo;

    protected override void Build()
    {
        RedrawOn(ReceiveMsg.SHOW_USER_INFO_VIEW);
        RedrawOn<string>(ReceiveMsg.REFESH_NICK);
        Pane.reNameBtn.OnClick.Add(() =>
            NoticeMgr.Instance.ShowNickInputNotice(I18n.Translate("profile/rename", RenamePrice), CheckName, null, rename: true));
        Pane.com_CopyUID.OnClick.Add(() => Root.Clipboard.Text = Pane.txt_UID.Text);
        Pane.btn_QuitGame.OnClick.Add(() =>
            NoticeMgr.Instance.ShowNotice(Pane.btn_QuitGame.Title, I18n.Translate("profile/quitQuestion"), World.Current.Quit, deed: "@profile/quit"));
        ShowName(Player.strNick ?? "");
        Requests.NetSendGetUserInfo(Player.nUserId);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.reNameBtn);
    }

    protected override void Redraw()
    {
        // Without an answer, or with id 0, the page keeps the name that Build has put there.
        if (BasicGameProxy.Instance.userInfo is not { nObjId: not 0 } who)
            return;
        bool own = who.nObjId == Player.nUserId;
        // A redraw after REFESH_NICK sends no new request, so szNick may still be the old name.
        // The local one therefore comes first in the player's own profile.
        ShowName(own ? Player.strNick ?? who.szNick : who.szNick);
        Pane.txt_Level.Text = I18n.Translate("menu/level", who.nLevel);
        Pane.txt_UID.Text = who.nObjId.ToString(CultureInfo.InvariantCulture);
        Pane.txt_Vip.Text = "";
        Pane.userHead.SetHead(ItemURLUtil.GetItemUrl(who.nIconId));
        Pane.txt_PassTask.Text = GamestageMgr.Instance.tableData.Find(GameDataManager.curSingleModeId)?.stageName ?? I18n.Translate("profile/noMission");
        Pane.txt_FightNum.Text = who.nFightNum.ToString("N0", CultureInfo.InvariantCulture);
        // Without the check, 0 / 0f would be NaN, which has no meaningful int value. The cast cuts
        // off decimals: 2 wins in 3 fights give 66.
        Pane.txt_WinPercent.Text = I18n.Translate("profile/percent", who.nFightNum == 0 ? 0 : (int)(who.nFightWin / (float)who.nFightNum * 100f));
        Pane.txt_KillPercent.Text = who.nFightKill.ToString("N0", CultureInfo.InvariantCulture);
        Pane.txt_DeadNum.Text = who.nFightDead.ToString("N0", CultureInfo.InvariantCulture);
        int rank = BasicRankProxy.Instance._msg_qx_rank_data_user_season_r.nLevel;
        Pane.rankSlot.SetRank(rank);
        Pane.rankText.Text = RankMgr.Instance.GetRankData(rank)?.name ?? I18n.Translate("profile/noRank");
        Pane.reNameBtn.Visible = own;
        // The model is the plane that this player has equipped, even beside another player's
        // profile.
        if (HangerPlaneMgr.Exist)
            HangerPlaneMgr.Instance.CreateModelByPos(GoodsType.PLANE_TYPE, BasicPlaneProxy.Instance.curEquipedPlaneData.nPlaneId,
                BasicPlaneProxy.Instance.curEquipedPlaneData.nSkin);
    }

    /// <summary>Shows the name with the rename button behind it. Also used before the profile has been received.</summary>
    void ShowName(string name)
    {
        Pane.txt_Nick.Text = name;
        // The width depends on the text, so the name has to be set first. A name at 100 with a
        // width of 60 puts the button at 168.
        Pane.reNameBtn.X = Pane.txt_Nick.X + Pane.txt_Nick.Width + 8f;
    }

    /// <summary>
    /// The price itself is enough: at a price of 100, an llDia of 100 passes and 99 does not.
    /// </summary>
    static void CheckName(string name)
    {
        if (string.IsNullOrWhiteSpace(name))
            NoticeMgr.Instance.ShowTip(I18n.Translate("profile/noName"));
        else if (Player.llDia < RenamePrice)
            NoticeMgr.Instance.ShowTip(I18n.Translate("answer/LESS_DIA"));
        else
            Requests.NetSendChangeNick(name);
    }
}
