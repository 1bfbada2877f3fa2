namespace Saltwing.Game;

/// <summary>Victory or defeat. First the players see the last plane fall.</summary>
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
        Pane.Visible = Pane.touchToNext.Visible = false;
    }

    IEnumerator<Wait> DelayShow(PvpResultData result)
    {
        Say(result.Outcome, SoundKey.VoiceWin1, SoundKey.VoiceLose1);
        // whoever comes back only for the result still sits behind the curtain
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
        Say(result.Outcome, SoundKey.VoiceWin2, SoundKey.VoiceLose2);
        yield return Wait.Real(Reading);
        if (Disposed)
            yield break;
        Pane.touchToNext.Visible = true;
        Root.AwaitCalm(this);
    }

    /// <summary>There is no voice for a draw.</summary>
    static void Say(RoomOutcome outcome, string victory, string defeat)
    {
        if (outcome != RoomOutcome.Draw)
            GameVoiceCtrl.Instance.PlayPvpGameVoice(outcome == RoomOutcome.Victory ? victory : defeat);
    }

    /// <summary>What the plane has learnt comes between, once its window stands.</summary>
    void OnTouchNext()
    {
        Pane.Visible = false;
        PvpResultDetailItemData? own = Array.Find(data!.Rows, static row => row.id == GameDataManager.basicPlayerInfo.nUserId);
        // without the game server nobody knows what that is: it comes with the next login
        bool untold = BasicGameProxy.Instance.fightOver is null && !TcpManager.ServerConnectState;
        if (GameDataManager.teamType == RoomMatchType.CUSTOM_TYPE || own is null || untold)
            OnExpSettlementClosed();
        else
            UIWindowManager.Instance.OpenWindow("PlaneExpSettlementMainView", OnExpSettlementClosed, own);
    }

    void OnExpSettlementClosed() => UIWindowManager.Instance.OpenWindow<PvpResultDetailWindow>().SetData(data!);
}
