namespace Saltwing.Game;

/// <summary>Window that contains the battle page during the whole battle.</summary>
public sealed class FighterMainWindow : SimpleWindow<FightPage.FighterMainFrame>
{
    /// <summary>Below all other windows, so that <see cref="FighterFadeWindow"/> has a place above the page and below the rest.</summary>
    public const int Order = -2;

    public FighterMainWindow() => SortingOrder = Order;

    public override bool DestroyOnClose => false;

    protected override void OnInit()
    {
        base.OnInit();
        Pane.GetOrAdd<FightMainPageLogic>().SetMainView(Pane);
    }
}
