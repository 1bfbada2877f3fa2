using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Offers the player to continue with a new plane: free for the first time, later for gold. It closes after ten seconds.</summary>
public sealed class FighterReviveWindow : SimpleWindow<FightPage.ReviveFrame>
{
    const int Seconds = 10;

    Callback? onRevive, onGiveUp;
    Routine? countdown;
    int cost;

    public override bool ComesByItself => true;

    public override bool Costs => cost > 0;

    public void Revive(int reviveCount, Callback onRevive, Callback onGiveUp)
    {
        (this.onRevive, this.onGiveUp) = (onRevive, onGiveUp);
        cost = GoldComsumeMgr.Instance.GetCost(reviveCount);
        Pane.costText.Text = cost == 0 ? I18n.Translate("battle/revive/free") : I18n.Translate("battle/revive/cost", cost, BattleGold.Left);
        Pane.costText.Colour = cost == 0 ? Palette.Own : BattleGold.Covers(cost) ? Palette.Text1 : Palette.Warning;
        Pane.reasonText.Text = I18n.Translate(Reason);
        countdown = Root.Timers.Run(ReviveCountTime());
        // with a price no button has the focus, so that a single key cannot spend gold
        if (cost == 0)
            Root.Focus(Pane.reviveButton);
    }

    /// <summary>Text key of the reason why the plane was lost.</summary>
    public static string Reason => FightMgr.Inst?.modeController is { LossReason: { Length: > 0 } told } ? told
        : FightMgr.Inst?.modeController?.playerPlane?.LastDamage switch
        {
            DamageSource.GroundCrash => "battle/page/flewTooLow",
            DamageSource.Unknown or DamageSource.Crash => "battle/page/crashed",
            DamageSource.Cannon => ShotDown + "ByCannon",
            DamageSource.Missile => ShotDown + "ByMissile",
            _ => ShotDown,
        };

    /// <summary>Beginning of all reasons that are caused by an enemy.</summary>
    public const string ShotDown = "battle/page/shotDown";

    protected override void OnInit()
    {
        base.OnInit();
        Pane.reviveButton.OnClick.Add(OnReviveClick);
        Pane.giveUpButton.OnClick.Add(OnGiveUpClick);
    }

    protected override void OnShown()
    {
        TimeEx.PauseGame();
        base.OnShown();
    }

    protected override void OnHide()
    {
        TimeEx.ResumeGame();
        countdown?.Stop();
        base.OnHide();
    }

    IEnumerator<Wait> ReviveCountTime()
    {
        for (int left = Seconds; left > 0; left--)
        {
            Pane.countdownText.Text = I18n.Translate("battle/revive/givesUp", left);
            yield return Wait.Real(1f);
            // the countdown stops while the player uses another program or another window covers this one
            while (!World.Current.Input.Attended || Root.TopWindow != this)
                yield return Wait.Frame;
        }
        OnGiveUpClick();
    }

    void OnReviveClick()
    {
        if (BattleGold.Spend(MSG_QX_TV_GK_DEL_GOLD._GOLDUSE.RELIVE, cost))
            Leave(onRevive);
    }

    void OnGiveUpClick() => Leave(onGiveUp);

    /// <summary>Closes the window before it reports the answer, because the battle must run again by then.</summary>
    void Leave(Callback? answer)
    {
        countdown?.Stop();
        Close();
        answer?.Invoke();
    }
}
