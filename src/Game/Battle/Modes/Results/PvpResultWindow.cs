namespace Saltwing.Game;

/// <summary>Shows victory, defeat or draw after a battle between players. It waits until the last plane has fallen.</summary>
public sealed class PvpResultWindow : SimpleWindow<Pvp.PvpResult>
{
    const float Shock = 3f, Reading = 1f;

    PvpResultData? data;

    public override bool IsPopup => true;

    public void SetData(PvpResultData result)
    {
        data = result;
        World.Current.Run(DelayShow(result));
    }

    protected override void OnInit()
    {
        base.OnInit();
        Pane.touchToNext.OnClick.Add(OnTouchNext);
        Pane.Visible = Pane.touchToNext.Visible = Pane.txtNext.Visible = false;
    }

    IEnumerator<Wait> DelayShow(PvpResultData result)
    {
        Say(result.Outcome, SoundKey.VoiceWin1, SoundKey.VoiceLose1);
        // a player who joins after the end has only a black screen, so there is nothing to wait for
        if (UIWindowManager.Instance.GetWindow<FighterFadeWindow>() is not { IsShowing: true })
            yield return Wait.Real(Shock);
        if (Disposed)
            yield break;
        BattleCamMgr.Instance.OnGameOver();
        MissionShow.HidePage(true);
        (Pane.blueScoreTxt.Text, Pane.redScoreTxt.Text) = (Digits.Of(result.BlueScore), Digits.Of(result.RedScore));
        Pane.reasonText.Text = result.Reason;
        (Pane.winBg.Visible, Pane.failBg.Visible, Pane.drawBg.Visible) =
            (result.Outcome == RoomOutcome.Victory, result.Outcome == RoomOutcome.Defeat, result.Outcome == RoomOutcome.Draw);
        Pane.Visible = true;
        Root.AwaitCalm(this);
        Say(result.Outcome, SoundKey.VoiceWin2, SoundKey.VoiceLose2);
        yield return Wait.Real(Reading);
        if (Disposed)
            yield break;
        Pane.touchToNext.Visible = Pane.txtNext.Visible = true;
    }

    /// <summary>Plays a voice for victory or defeat. There is none for a draw.</summary>
    static void Say(RoomOutcome outcome, string victory, string defeat)
    {
        if (outcome != RoomOutcome.Draw)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(outcome == RoomOutcome.Victory ? victory : defeat);
    }

    /// <summary>Opens the window with the plane's new experience, if there is any, then the detailed result.</summary>
    void OnTouchNext()
    {
        Pane.Visible = false;
        PvpResultDetailItemData? own = Array.Find(data!.Rows, static row => row.id == GameDataManager.basicPlayerInfo.nUserId);
        // without the game server the experience is unknown until the next login
        bool untold = BasicGameProxy.Instance.fightOver is null && !TcpManager.ServerConnectState;
        // a battle in a private room pays nothing, and neither does one that was over at once
        if (data is { Exp: 0, Gold: 0 } || own is null || untold)
            OnExpSettlementClosed();
        else
            UIWindowManager.Instance.OpenWindow("PlaneExpSettlementMainView", OnExpSettlementClosed, own);
    }

    void OnExpSettlementClosed() => UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>().SetData(data!);
}
