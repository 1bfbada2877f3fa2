using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>One line that rises from the middle of the screen and goes by itself.</summary>
public sealed class TipWindow : UiWindow
{
    const float Top = 100f, RiseSeconds = 0.7f;

    Basics.TipWindow? content;
    string tipText = "";

    public TipWindow()
    {
        TakesFocus = false;
        Touchable = false;
        SortingOrder = 2000;
    }

    public void SetData(string text)
    {
        tipText = text;
        if (content is not null)
            content.title.Text = text;
    }

    protected override void OnInit() => ContentPane = content = Basics.TipWindow.CreateInstance();

    protected override void OnShown()
    {
        Centre();
        content!.title.Text = tipText;
        // the player reads it while the battle is paused, too
        this.TweenY(Top, RiseSeconds).InRealTime().Then(HideImmediately);
    }
}
