using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Window in which the player chooses buffs between two waves. The battle is paused while it is open.</summary>
public sealed class FighterBuffWindow : SimpleWindow<FightPage.BuffFrame>
{
    BuffChooseCom chooser = null!;
    BuffDoubleCom doubler = null!;

    public override bool ComesByItself => true;

    public override bool Costs => true;

    /// <summary>True from the player's answer until the next panel or the battle appears. Clicks are ignored meanwhile, so that the player neither pays nor
    /// gets anything twice.</summary>
    public bool Answered { get; private set; }

    public void InitView(List<Configs.BuffDataData> buffs, bool takeAllOffered, bool doubleOffered)
    {
        Answered = false;
        chooser.buffFreshNum = 0;
        chooser.InitData(buffs, takeAllOffered, doubleOffered);
        TimeEx.PauseGame();
        Pane.choicePanel.Visible = true;
        Pane.doublePanel.Visible = false;
        Pane.choiceTransition.Play();
        Pane.backTransition.Play();
        Root.Focus(Pane.choicePanel.card1);
    }

    public void RefreshGold() => Pane.goldText.Text = I18n.Translate("battle/gold", BattleGold.Left);

    public void ShowDoubleChoice(List<Configs.BuffDataData> chosen)
    {
        Answered = true;
        Pane.choiceTransition.PlayBack(() =>
        {
            Pane.choicePanel.Visible = false;
            Pane.doublePanel.Visible = true;
            doubler.InitData(chosen);
            Pane.doubleTransition.Play();
            Root.Focus(Pane.doublePanel.skipButton);
            Root.AwaitCalm(this);
            Answered = false;
        });
    }

    public void CloseBuffWindow(List<Configs.BuffDataData> given, bool doubled)
    {
        Answered = true;
        foreach (Configs.BuffDataData row in given)
            BuffMgr.Instance.BuffFactory(row, doubled);
        (Pane.doublePanel.Visible ? Pane.doubleTransition : Pane.choiceTransition).PlayBack(() =>
        {
            TimeEx.ResumeGame();
            Close();
        });
        Pane.backTransition.PlayBack();
    }

    protected override void OnInit()
    {
        base.OnInit();
        (chooser = Pane.choicePanel.GetOrAdd<BuffChooseCom>()).Init(Pane.choicePanel, this);
        (doubler = Pane.doublePanel.GetOrAdd<BuffDoubleCom>()).Init(Pane.doublePanel, this);
        Pane.doublePanel.Visible = false;
        RefreshGold();
    }

    protected override void OnHide()
    {
        // a player who leaves the battle from this window would otherwise reach the lobby with the game paused
        TimeEx.ResumeGame();
        base.OnHide();
    }
}
