namespace Saltwing.Game;

/// <summary>Stands in front of every change of scene: how far it is, and a hint.</summary>
public sealed class LoadingWindow : SimpleWindow<StartPage.LoadingFrame>
{
    const int Tips = 7;

    public override bool DestroyOnClose => false;

    protected override bool KeepAssets => true;

    public void SetProgressPercent(int percent) => SetStatusText(I18n.Translate("loading/progress", percent));

    public void SetStatusText(string text)
    {
        // asked for before it was ever shown
        if (ContentPane is not null)
            Pane.statusText.Text = text;
    }

    protected override void OnShown()
    {
        base.OnShown();
        ShowRandomTip();
    }

    void ShowRandomTip() => Pane.tipText.Text = I18n.Translate("loading/tip" + World.Current.Chance.Range(1, Tips + 1));
}
