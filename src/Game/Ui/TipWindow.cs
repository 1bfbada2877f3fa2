using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>One line that rises from the middle of the screen and goes by itself.</summary>
public sealed class TipWindow : UiWindow
{
    /// <summary>Beside the title of a screen: the controls there begin further down. In battle, below course, speed and height.</summary>
    const float BesideTitle = 16f, BelowGauges = 100f;

    const float RiseSeconds = 0.7f, Margin = 24f;

    /// <summary>Pixels a second of a quick reader: a text stays at the top for as long as he takes.</summary>
    const float ReadingSpeed = 200f;

    Basics.TipWindow? content;
    string tipText = "";
    float leastWidth;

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

    protected override void OnInit()
    {
        ContentPane = content = Basics.TipWindow.CreateInstance();
        leastWidth = content.Width;
    }

    protected override void OnShown()
    {
        content!.title.Text = tipText;
        Width = MathF.Max(leastWidth, content.title.TextWidth + 2 * Margin);
        Centre();
        // the player reads it while the battle is paused, too
        this.TweenY(SceneMgr.isFightScene ? BelowGauges : BesideTitle, RiseSeconds).InRealTime();
        float seconds = RiseSeconds + content.title.TextWidth / ReadingSpeed;
        Root.Tweens.Run(this, seconds, static _ => { }).InRealTime().Then(HideImmediately);
    }

    /// <summary>The next text has its own time.</summary>
    protected override void OnHide() => Root.Tweens.Kill(this);
}
