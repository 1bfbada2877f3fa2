namespace Saltwing.Game;

/// <summary>Window that contains the battle page during the whole battle.</summary>
public sealed class FighterMainWindow : SimpleWindow<FightPage.FighterMainFrame>
{
    public override bool DestroyOnClose => false;

    protected override void OnInit()
    {
        base.OnInit();
        Pane.GetOrAdd<FightMainPageLogic>().SetMainView(Pane);
    }
}
