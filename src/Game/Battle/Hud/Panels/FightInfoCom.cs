/*
 * Shows three kinds of text, each with its own group on the page and its own routine that hides it
 * again. A big title replaces the one before it at once, small messages wait in a queue while
 * smallBusy is set, and the occupy text follows a progress value. Init has to run first, since the
 * event handlers and the hit banner's update use the page it stores. Whoever replaces a text stops
 * the old routine, which would otherwise hide the new text too early.
 */
using Saltwing.Engine.Ui;

namespace Saltwing.Game;

/// <summary>Messages of the battle: titles of waves, tips, hits, and the progress of taking a stronghold. They disappear after some real time, also while the
/// game is paused.</summary>
public sealed partial class FightInfoCom : Component
{
    const float BigSeconds = 2f, BigFade = 1.5f, SmallFade = 0.2f, QueuedSeconds = 2f, OccupySeconds = 2f;

    /// <summary>Label in the messages' transitions where fading out begins.</summary>
    const string Closing = "close";

    /// <summary>
    /// Holds texts without their durations, so a message that had to wait is shown for
    /// QueuedSeconds: one sent with 2.5 seconds gets 2.
    /// </summary>
    readonly Queue<string> smallQueue = [];
    FightPage.FighterMainFrame page = null!;
    Routine? bigInfo, smallInfo, occupyInfo;
    bool smallBusy, returning;
    /// <summary>
    /// Percentage last handled, rounded up; -1 equals no progress value, so the next event is
    /// handled in any case.
    /// </summary>
    int occupied = -1;

    public void Init(FightPage.FighterMainFrame component)
    {
        page = component;
        page.bigInfoGroup.Visible = page.smallInfoGroup.Visible = page.hitBanner.Visible = page.occupyGroup.Visible = false;
        this.Listen(Constant.WAVE_BANNER, (title, _) => ShowBig(title));
        this.Listen(FightConst.BATTLE_OVER, () => ShowBig(I18n.Translate(PreFightInfo.Instance.GameMode == GameModes.Map_Guide ? "battle/lessonOver" : "battle/over")));
        this.Listen<RoomBattleEnded>(end =>
        {
            if (PvpResultData.ReasonOf(end) is { Length: > 0 } reason)
                ShowBig(reason);
        });
        this.Listen<SeatChanged>(seat => ShowBig(I18n.Translate(seat.ToRobot ? "pvp/robotFlies" : seat.IsAway ? "pvp/away" : "pvp/back", seat.Owner)));
        this.Listen(Constant.BATTLE_TIP, ShowSmall);
        this.Listen(BattleEvents.AUTO_RETURN, OnAutoReturn);
        ListenForHits();
        this.Listen(Constant.OCCUPY_PROGRESS, OnOccupying);
        this.Listen(Constant.OCCUPY_INFO, OnOccupyInfo);
    }

    public void ClearSmallInfo()
    {
        smallInfo?.Stop();
        // The stopped routine can no longer clear this flag, and with it set, later messages would
        // only queue up.
        smallBusy = false;
        smallQueue.Clear();
        page.smallInfoGroup.Visible = false;
    }

    /// <summary>Waits until a message has been visible for some seconds. Time in which the ring of manoeuvres hides it does not count.</summary>
    internal static IEnumerator<Wait> Read(UiObject news, float seconds)
    {
        // The time is subtracted after each frame, and only if the text was shown: at 0.02 seconds
        // a frame, 2 seconds take about 100 visible frames.
        for (float left = seconds; left > 0f; left -= news.IsShown ? World.Current.Clock.RealDelta : 0f)
            yield return Wait.Frame;
    }

    void ShowBig(string text)
    {
        page.bigInfoText.Text = text;
        page.bigInfoGroup.Visible = true;
        page.bigInfo.PlayPart(null, Closing);
        bigInfo?.Stop();
        bigInfo = Run(DisplayBigInfo());
    }

    IEnumerator<Wait> DisplayBigInfo()
    {
        yield return Wait.For(Read(page.bigInfoGroup, BigSeconds));
        page.bigInfo.PlayPart(Closing, null);
        yield return Wait.Real(BigFade);
        page.bigInfoGroup.Visible = false;
    }

    void ShowSmall(string text, float seconds)
    {
        if (smallBusy)
        {
            // Repeated events add nothing while their text is shown or already waiting.
            if (text != page.smallInfoText.Text && !smallQueue.Contains(text))
                smallQueue.Enqueue(text);
            return;
        }
        smallBusy = true;
        Present(text);
        smallInfo = Run(DisplaySmallInfo(seconds));
    }

    void Present(string text)
    {
        page.smallInfoText.Text = text;
        page.smallInfoGroup.Visible = true;
        page.smallInfo.PlayPart(null, Closing);
    }

    IEnumerator<Wait> DisplaySmallInfo(float seconds)
    {
        yield return Wait.Real(seconds);
        page.smallInfo.PlayPart(Closing, null);
        yield return Wait.Real(SmallFade);
        page.smallInfoGroup.Visible = smallBusy = false;
        // Comes after smallBusy is cleared, because ShowSmall would otherwise put the text back
        // into the queue.
        if (smallQueue.TryDequeue(out string? next))
            ShowSmall(next, QueuedSeconds);
    }

    /// <summary>Shows a message while the autopilot brings the plane back into the battle area. After a victory none is needed.</summary>
    void OnAutoReturn(bool on)
    {
        // A victory turns the request into "off", which also closes a message that is already
        // shown.
        on &= !FightMainPageLogic.IsWon;
        if (on == returning)
            return;
        returning = on;
        smallInfo?.Stop();
        // No routine runs while the autopilot steers, so the message stays and others queue up.
        // The "off" event starts the routine with 0.01 seconds, which fades the text, clears the
        // flag and shows the next message.
        smallBusy = true;
        if (on)
            Present(I18n.Translate("battle/area/returning"));
        else
            smallInfo = Run(DisplaySmallInfo(0.01f));
    }

    void OnOccupying(float percent)
    {
        // this event comes in every frame
        int whole = (int)MathF.Ceiling(percent);
        if (whole == occupied)
            return;
        occupyInfo?.Stop();
        // Zero hides the group. Rounding up makes 0.3 count as 1, so the first bit of progress
        // already differs from 0 and shows it.
        page.occupyGroup.Visible = percent > 0f;
        if (percent >= 100f)
            OnOccupyInfo(I18n.Translate("battle/occupied"));
        else if (percent > 0f)
            page.occupyText.Text = I18n.Translate("battle/occupying", (int)percent);
        // Set last, because OnOccupyInfo resets it to -1, and repeated events at 100 would then
        // restart the message each time.
        occupied = whole;
    }

    void OnOccupyInfo(string text)
    {
        occupied = -1;
        page.occupyText.Text = text;
        page.occupyGroup.Visible = true;
        occupyInfo?.Stop();
        occupyInfo = Run(HideOccupyInfo());
    }

    IEnumerator<Wait> HideOccupyInfo()
    {
        yield return Wait.For(Read(page.occupyGroup, OccupySeconds));
        page.occupyGroup.Visible = false;
    }
}
