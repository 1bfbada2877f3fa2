namespace Saltwing.Game;

/// <summary>Black screen between scenes of a film. It fades out when the player's plane is ready. It covers the battle, but not what the player has
/// opened above it.</summary>
public sealed class FighterFadeWindow : SimpleWindow<FightPage.FadeFrame>
{
    const float BlinkSeconds = 0.5f;

    Routine? task;

    public FighterFadeWindow() => (TakesFocus, SortingOrder) = (false, FighterMainWindow.Order + 1);

    public override bool DestroyOnClose => false;

    public override bool IsPopup => true;

    float Cover
    {
        set => Pane.sprite.Alpha = value;
    }

    /// <summary>Text for a player who has to wait before the black screen. It is gone when the picture fades in.</summary>
    public string Reason
    {
        set => Pane.waitText.Text = value;
    }

    /// <summary>Fades to black. The window stays open.</summary>
    public void FadeOut(float seconds) => Start(FadeEnum(0f, 1f, seconds));

    /// <summary>Fades from black to the picture, then closes the window.</summary>
    public void FadeIn(float seconds) => Start(FadeInAndClose(seconds));

    /// <summary>Nothing in the game calls it.</summary>
    public void FadeOutThenIn(float delay) => Start(FadeoutThenFadeinEnum(delay));

    protected override void OnHide()
    {
        task?.Stop();
        base.OnHide();
    }

    void Start(IEnumerator<Wait> body)
    {
        task?.Stop();
        Reason = "";
        task = Root.Timers.Run(body);
    }

    IEnumerator<Wait> FadeInAndClose(float seconds)
    {
        yield return Wait.For(FadeEnum(1f, 0f, seconds));
        UIWindowManager.Instance.CloseWindow<FighterFadeWindow>();
    }

    IEnumerator<Wait> FadeoutThenFadeinEnum(float delay)
    {
        Cover = 0f;
        yield return delay;
        yield return Wait.For(FadeEnum(0f, 1f, BlinkSeconds));
        yield return Wait.For(FadeInAndClose(BlinkSeconds));
    }

    IEnumerator<Wait> FadeEnum(float from, float to, float seconds)
    {
        Clock clock = World.Current.Clock;
        double start = clock.RealTime;
        Cover = from;
        while (clock.RealTime < start + seconds)
        {
            yield return Wait.Frame;
            Cover = Smooth.Lerp(from, to, (float)(clock.RealTime - start) / seconds);
        }
        Cover = to;
    }
}
