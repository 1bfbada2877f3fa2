using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The choice of buffs between two waves. The battle rests until it has closed.</summary>
public sealed class FighterBuffWindow : SimpleWindow
{
    BuffChooseCom chooser = null!;
    BuffDoubleCom doubler = null!;

    protected override string PackageName => "FightPage";
    protected override string ComponentName => "BuffFrame";

    public override bool ComesByItself => true;

    /// <summary>The answer is given, and the next panel or the battle is on its way: whatever is pressed until then neither costs nor
    /// gives anything.</summary>
    public bool Answered { get; private set; }

    FightPage.BuffFrame Page => (FightPage.BuffFrame)ContentPane!;

    public void InitView(List<Configs.BuffDataData> buffs, bool takeAllOffered, bool doubleOffered)
    {
        Answered = false;
        chooser.buffFreshNum = 0;
        chooser.InitData(buffs, takeAllOffered, doubleOffered);
        TimeEx.PauseGame();
        Page.choicePanel.Visible = true;
        Page.doublePanel.Visible = false;
        Page.choiceTransition.Play();
        Page.backTransition.Play();
        Root.Focus(Page.choicePanel.card1);
    }

    public void RefreshGold() => Page.goldText.Text = I18n.Translate("battle/revive/cost", BattleGold.Left);

    public void ShowDoubleChoice(List<Configs.BuffDataData> chosen)
    {
        Answered = true;
        Page.choiceTransition.PlayBack(() =>
        {
            Page.choicePanel.Visible = false;
            Page.doublePanel.Visible = true;
            doubler.InitData(chosen);
            Page.doubleTransition.Play();
            Root.Focus(Page.doublePanel.doubleButton);
            Root.AwaitCalm(this);
            Answered = false;
        });
    }

    public void CloseBuffWindow(List<Configs.BuffDataData> given, bool doubled)
    {
        Answered = true;
        foreach (Configs.BuffDataData row in given)
            BuffMgr.Instance.BuffFactory(row, doubled);
        (Page.doublePanel.Visible ? Page.doubleTransition : Page.choiceTransition).PlayBack(() =>
        {
            TimeEx.ResumeGame();
            Close();
        });
        Page.backTransition.PlayBack();
    }

    protected override void OnInit()
    {
        base.OnInit();
        (chooser = Page.choicePanel.GetOrAdd<BuffChooseCom>()).Init(Page.choicePanel, this);
        (doubler = Page.doublePanel.GetOrAdd<BuffDoubleCom>()).Init(Page.doublePanel, this);
        Page.doublePanel.Visible = false;
        RefreshGold();
    }

    protected override void OnHide()
    {
        // whoever leaves the battle from here must not take the pause along
        TimeEx.ResumeGame();
        base.OnHide();
    }
}
