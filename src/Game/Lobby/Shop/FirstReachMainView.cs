namespace Saltwing.Game;

/// <summary>Advertises the bonus of the first purchase for money. Only shown on servers with a store, until the player has paid.</summary>
public sealed class FirstReachMainView : Screen<FirstReachView.FirstReachFrame>
{
    public override bool IsPopup => true;

    protected override void Build() => Pane.goBtn.OnClick.Add(OnGoClick);

    protected override void OnShown()
    {
        base.OnShown();
        Root.Focus(Pane.goBtn);
    }

    protected override void Redraw() { }

    void OnGoClick() => GameDataManager.OpenFunction(FunctionOpenType.RECHARGE, GoBack);
}
