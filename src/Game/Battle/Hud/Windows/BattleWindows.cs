/*
 * Opens the battle page from its package and, if the pane has the expected type, hands it to the
 * page's logic, which is added when absent.
 */
namespace Saltwing.Game;

/// <summary>Holds the battle page for the whole battle.</summary>
public sealed class FighterMainWindow : SimpleWindow
{
    protected override string PackageName => "FightPage";
    protected override string ComponentName => "FighterMainFrame";

    public override bool DestroyOnClose => false;

    protected override void OnInit()
    {
        base.OnInit();
        if (ContentPane is FightPage.FighterMainFrame page)
            page.GetOrAdd<FightMainPageLogic>().SetMainView(page);
    }
}
