namespace Saltwing.Game;

/// <summary>Covers the screen during a change of scene and shows the progress and a hint.</summary>
public sealed class LoadingWindow : SimpleWindow<StartPage.LoadingFrame>
{
    const int Tips = 7;

    /// <summary>Seconds until the next hint. Only a scene that is painted for the first time takes longer.</summary>
    const float Reading = 8f;

    int tip;

    public override bool DestroyOnClose => false;

    public override bool LeadsOn => true;

    protected override bool KeepAssets => true;

    public void SetProgressPercent(int percent) => SetStatusText(I18n.Translate("loading/progress", percent));

    public void SetStatusText(string text)
    {
        // the text may be set before the window is first shown
        if (ContentPane is not null)
            Pane.statusText.Text = text;
    }

    protected override void OnInit()
    {
        base.OnInit();
        SetProgressPercent(0);
    }

    protected override void OnShown()
    {
        base.OnShown();
        ShowRandomTip();
        Root.Timers.Add(Reading, 0, ShowNextTip);
    }

    protected override void OnHide()
    {
        Root.Timers.Remove(ShowNextTip);
        base.OnHide();
    }

    void ShowRandomTip() => ShowTip(World.Current.Chance.Range(1, Tips + 1));

    void ShowNextTip() => ShowTip(tip % Tips + 1);

    void ShowTip(int number) => Pane.tipText.Text = I18n.Translate("loading/tip" + (tip = number));
}
