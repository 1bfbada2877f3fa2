namespace Saltwing.Game;

/// <summary>Message about a new level during a battle. Nothing in the game opens it.</summary>
public sealed class FighterUpgradeWindow : SimpleWindow<FightPage.UpgradeFrame>
{
    public override bool ComesByItself => true;

    public void Show(int level) => Pane.levelText.Text = level.ToString(CultureInfo.InvariantCulture);

    public override void Close()
    {
        BasicGameProxy.Instance.isLevelUp = false;
        base.Close();
    }

    protected override void OnInit()
    {
        base.OnInit();
        Pane.closeArea.OnClick.Add(Close);
    }
}
