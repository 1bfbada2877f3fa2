using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>The running text at the foot of the lobby: one notice after the other, never in battle.</summary>
public sealed class NoticeMainView : SimpleWindow<NoticeView.NoticeFrame>
{
    const int Order = 996;
    const float Pause = 0.5f, PixelsPerSecond = 50f;

    float delay = Pause;
    NoticType running;

    public NoticeMainView()
    {
        TakesFocus = false;
        Touchable = false;
    }

    /// <summary>A battle is about to begin: nothing scrolls any more.</summary>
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
        if (isFightBegin)
        {
            Pane.info.Visible = false;
            return;
        }
        List<NoticData> waiting = BasicGameProxy.Instance.noticDatas;
        if (waiting.Count == 0)
            return;
        (MSG_QX_GAME_DB_NOTICE_R._NOTICE notice, NoticType type) = (waiting[0].data, waiting[0].type);
        int now = TimeUtil.ServerNow();
        if (notice.nBTimer != 0 && now < notice.nBTimer)
            return;
        if (notice.nETimer != 0 && now >= notice.nETimer)
        {
            waiting.RemoveAt(0);
            return;
        }
        // a search for pilots would be over before news of the shop have run through
        if (Pane.info.Visible && type > running)
        {
            Root.Tweens.Kill(Pane.noticeCom.noticeText);
            Reset();
        }
        if (Pane.info.Visible)
            return;
        if (delay >= 0f)
        {
            delay -= World.Current.Clock.RealDelta;
            return;
        }
        running = type;
        if (--notice.nNum <= 0)
            waiting.RemoveAt(0);
        Run(notice.strNick);
    }

    void Run(string text)
    {
        UiText line = Pane.noticeCom.noticeText;
        line.Text = text;
        Pane.info.Visible = true;
        line.TweenX(-line.Width, (line.X + line.Width) / PixelsPerSecond).With(Ease.Linear).Then(Reset);
    }
}
