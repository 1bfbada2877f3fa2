/*
 * Counts the seconds of a search for opponents and lets the player give it up. QualifyingRoomView
 * opens it when the team's status turns to searching and ends it when the status changes back. The
 * back button and the server's timeout both go through QuitMatching, which sends the cancellation
 * and closes the screen.
 */
using Saltwing.Engine.Ui;
using Saltwing.Game.StartPvpView;

namespace Saltwing.Game;

/// <summary>Shows the waiting time while a ranked team searches for opponents.</summary>
public sealed class StartPvpMainView : Screen<StartPvpFrame>
{
    int waitSeconds;

    public override bool IsPopup => true;

    public override UiButton? BackButton => Pane.quitBtn;

    public override void Dispose()
    {
        // The timer holds a method of this screen, so it must go before the screen does.
        Root.Timers.Remove(OnWaitTick);
        base.Dispose();
    }

    protected override void Build()
    {
        this.ListenLobby(BasicRankProxy.DATA_REFRESH_RANK_TEAM_PIPEI_TIMEOUT_R_DATA, QuitMatching);
        InitWaitScreen();
    }

    void InitWaitScreen()
    {
        Pane.txtSearch.Text = I18n.Translate("rank/searching");
        (GameDataManager.curSelectModeID, GameDataManager.curSelectMapID) = (Rows.Ranked, Rows.RankedMap);
        // Called once directly, so that zero is shown at once and not only after the first second.
        OnWaitTick();
        Root.Timers.Add(1f, 0, OnWaitTick);
    }

    protected override void OnShown()
    {
        base.OnShown();
        Pane.t0.Play();
        Root.Focus(Pane.quitBtn);
    }

    protected override void Redraw() { }

    protected override void OnBackClick() => QuitMatching();

    void QuitMatching()
    {
        BasicRankProxy.Instance.SendRankTeamCancelPipei();
        GoBack();
    }

    void OnWaitTick() => Pane.txtActTime.Text = I18n.Translate("rank/waiting", TimeUtil.FormatHms(waitSeconds++));
}
