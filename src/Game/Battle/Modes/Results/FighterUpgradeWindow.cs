namespace Saltwing.Game;

/// <summary>A new level, told in the middle of a battle.</summary>
public sealed class FighterUpgradeWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "UpgradeFrame";

    public override bool ComesByItself => true;

    FightPage.UpgradeFrame Page => (FightPage.UpgradeFrame)ContentPane!;

    public void SetData(int level) => Page.levelText.Text = level.ToString(CultureInfo.InvariantCulture);

    public override void Close()
    {
        BasicGameProxy.Instance.isLevelUp = false;
        base.Close();
    }

    protected override void OnInit()
    {
        base.OnInit();
        Page.closeArea.OnClick.Add(Close);
    }
}
