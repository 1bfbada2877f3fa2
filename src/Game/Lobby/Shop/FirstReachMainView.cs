namespace Saltwing.Game;

/// <summary>Says what the first purchase for money brings. It is offered where a server has a store, until somebody has paid.</summary>
public sealed class FirstReachMainView : Screen<FirstReachView.FirstReachFrame>
{
    public override bool IsPopup => true;

    protected override void Build()
    {
        Pane.closeBtn.OnClick.Add(OnCloseClick);
        Pane.goBtn.OnClick.Add(OnGoClick);
    }

    protected override void Redraw() { }

    void OnCloseClick() => GoBack();

    void OnGoClick() => GameDataManager.OpenFunction(FunctionOpenType.RECHARGE, OnCloseClick);
}
