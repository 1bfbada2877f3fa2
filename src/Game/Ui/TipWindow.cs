using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>A line of text that rises from the middle of the screen and disappears by itself.</summary>
public sealed class TipWindow : UiWindow
{
    const float Top = 100f, RiseSeconds = 0.7f, Margin = 24f;

    /// <summary>Reading speed in pixels per second. It decides how long a text stays at the top.</summary>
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
        // the tip also moves while the battle is paused
        this.TweenY(Top, RiseSeconds).InRealTime();
        float seconds = RiseSeconds + content.title.TextWidth / ReadingSpeed;
        Root.Tweens.Run(this, seconds, static _ => { }).InRealTime().Then(Hide);
    }

    /// <summary>Stops the animation, because the next text has its own duration.</summary>
    protected override void OnHide() => Root.Tweens.Kill(this);
}
