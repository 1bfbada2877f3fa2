namespace Saltwing.Game;

/// <summary>Shows the progress of a survival run at the edge of the page.</summary>
public sealed class SurvivalTopCom : Component
{
    FightPage.FighterMainFrame page = null!;
    float lastTimeShown;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        page.waveText.Text = page.goldText.Text = page.timeText.Text = "";
        page.newRecordImage.Visible = false;
        this.Listen<SurvivalWaveBegan>(wave =>
        {
            page.waveText.Text = I18n.Translate("survival/wave", wave.Wave);
            page.goldText.Text = I18n.Translate("survival/gold", wave.Gold);
            page.newRecordImage.Visible = wave.Record;
        });
        // the plane flies on after the last wave, and the result will name this time
        this.Listen<SurvivalEnded>(run => ShowTime(run.Seconds));
    }

    protected override void OnUpdate()
    {
        if (FightMgr.Inst?.modeController is not ModelCtl_Survival { isRunning: true } run || run.GetGameTime() - lastTimeShown < 1f)
            return;
        lastTimeShown = run.GetGameTime();
        ShowTime((int)lastTimeShown);
    }

    void ShowTime(int seconds) => page.timeText.Text = TimeUtil.FormatHms(seconds);
}
