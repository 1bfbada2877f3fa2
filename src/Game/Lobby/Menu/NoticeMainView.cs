using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The running text at the foot of the lobby. It shows one notice after the other, but never in battle.</summary>
public sealed class NoticeMainView : SimpleWindow<NoticeView.NoticeFrame>
{
    const int Order = 996;
    const float Pause = 0.5f;

    /// <summary>Pixels per second. The time for a text is its own width divided by this speed, however wide the pane is.</summary>
    const float PixelsPerSecond = 50f;

    float delay = Pause;
    NoticData running;

    public NoticeMainView()
    {
        TakesFocus = false;
        Touchable = false;
    }

    /// <summary>Whether a battle is about to begin. The text stops then.</summary>
    static bool isFightBegin => UIWindowManager.Instance.IsWindowOpen(nameof(MatchMainView));

    public override bool IsPopup => true;

    public override bool DestroyOnClose => false;

    protected override void OnInit()
    {
        base.OnInit();
        SortingOrder = Order;
        Reset();
        OnUpdate = Advance;
    }

    void Reset()
    {
        Pane.info.Visible = false;
        Pane.noticeCom.noticeText.X = Pane.noticeCom.Width;
        delay = Pause;
    }

    void Advance()
    {
        // the text pauses while new levels and rewards are shown
        Pane.Visible = !isFightBegin && !Celebrations.AreShown;
        if (!Pane.Visible)
            return;
        float passed = World.Current.Clock.RealDelta;
        if (Pane.info.Visible)
            Run(passed);
        else if (delay >= 0f)
            delay -= passed;
        if (Pane.info.Visible && IsOver(running))
            Reset();
        if (Next() is not { } next)
            return;
        // a player's search for others may end before a long notice about goods has run through, so it goes first
        if (Pane.info.Visible && next.type > running.type)
            Reset();
        if (!Pane.info.Visible && delay < 0f)
            Begin(next);
    }

    void Run(float passed)
    {
        UiText line = Pane.noticeCom.noticeText;
        line.X -= passed * PixelsPerSecond * (Pane.noticeCom.Width + line.Width) / line.Width;
        if (line.X <= -line.Width)
            Reset();
    }

    /// <summary>The next notice, or null while it waits for its start time. Removes expired ones.</summary>
    static NoticData? Next()
    {
        List<NoticData> waiting = BasicGameProxy.Instance.noticDatas;
        int now = TimeUtil.ServerNow();
        if (waiting.Count == 0 || waiting[0].data.nBTimer != 0 && now < waiting[0].data.nBTimer)
            return null;
        if (!IsOver(waiting[0]))
            return waiting[0];
        waiting.RemoveAt(0);
        return null;
    }

    static bool IsOver(NoticData notice) => notice.data.nETimer != 0 && TimeUtil.ServerNow() >= notice.data.nETimer;

    void Begin(NoticData notice)
    {
        running = notice;
        if (--notice.data.nNum <= 0)
            BasicGameProxy.Instance.noticDatas.Remove(notice);
        Pane.noticeCom.noticeText.Text = notice.data.strNick;
        Pane.info.Visible = true;
    }
}
