namespace Saltwing.Game;

/// <summary>Holds the battle page for the whole battle.</summary>
public sealed class FighterMainWindow : SimpleWindow<FightPage.FighterMainFrame>
{
    public override bool DestroyOnClose => false;

    protected override void OnInit()
    {
        base.OnInit();
        Pane.GetOrAdd<FightMainPageLogic>().SetMainView(Pane);
    }
}
