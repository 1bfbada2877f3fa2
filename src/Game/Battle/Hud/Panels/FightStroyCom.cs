namespace Saltwing.Game;

/// <summary>Subtitles of the dialogue: shows speaker and text as long as the voice needs, then starts what follows the line.</summary>
public sealed class FightStroyCom : Component
{
    const float PauseSeconds = 0.5f;

    FightPage.FighterMainFrame page = null!;
    readonly Queue<(Configs.FightStroyData Line, IEnumerator<Wait>? Then)> waiting = [];
    int shown;
    double shownAt;

    /// <summary>Number of lines that have not ended yet. A text without a voice may begin and end during a spoken line.</summary>
    int talking;

    bool planeLost;

    /// <summary>True while the player may get a new plane. The question about it hides the subtitles, so lines wait for his answer.</summary>
    bool IsCovered => planeLost && FightMgr.Inst?.modeController is not MapModeBasicCtl { IsDecided: true };

    /// <summary>Whether another line has to wait, because the player could not read it or has had less than this many seconds for the last one.</summary>
    public bool IsTaken(float seconds) => IsCovered || page.lineField.Visible && Clock.RealTime - shownAt < seconds;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        // films hide the page, but the subtitles stay visible, as children of the window
        if (view.Parent is { } window)
        {
            // the band lies below the page, so that the page's lower edge stays readable
            window.AddChild(view.lineBand, 0);
            window.AddChild(view.speakerField);
            window.AddChild(view.lineField);
        }
        Show(false);
        this.Listen(Constant.DIALOGUE_LINE, StroyTextUpdate);
        this.Listen(FightConst.BATTLE_OVER, FallSilent);
        this.Listen(FightConst.PLAYER_DEAD, () => planeLost = true);
        this.Listen(FightConst.PLAYER_CREATED, _ => planeLost = false);
    }

    protected override void OnUpdate()
    {
        if (talking == 0 && !IsCovered && waiting.TryDequeue(out var next))
            Speak(next.Line, next.Then);
    }

    void StroyTextUpdate(Configs.FightStroyData line, IEnumerator<Wait>? then)
    {
        // a recorded line waits until the present dialogue has ended
        if (line.voiceId != 0 && (talking > 0 || IsCovered))
            waiting.Enqueue((line, then));
        else
            Speak(line, then);
    }

    void Speak(Configs.FightStroyData line, IEnumerator<Wait>? then)
    {
        talking++;
        shownAt = Clock.RealTime;
        page.lineField.Text = line.lineText;
        page.speakerField.Text = line.speakerName;
        Show(true);
        float seconds = line.voiceId == 0
            ? line.duration
            : GameVoiceCtrl.Instance.PlayChapterVoice($"story-{line.voiceId}", 1f, stopFirst: false);
        Run(DisplayStroy(++shown, seconds, then));
    }

    /// <summary>Hides the line after its time, unless another line has replaced it, and starts what follows it in any case.</summary>
    IEnumerator<Wait> DisplayStroy(int line, float seconds, IEnumerator<Wait>? then)
    {
        yield return Wait.Real(seconds);
        if (line == shown)
            Show(false);
        yield return Wait.Real(PauseSeconds);
        yield return Wait.While(() => IsCovered);
        talking--;
        // the rest of this dialogue comes before waiting lines
        if (then is not null)
            Run(then);
    }

    /// <summary>Stops all dialogue, because the battle is over.</summary>
    void FallSilent()
    {
        StopRoutines();
        waiting.Clear();
        if (talking > 0)
            GameVoiceCtrl.Instance.FallSilent();
        talking = 0;
        Show(false);
    }

    void Show(bool on) => page.lineBand.Visible = page.lineField.Visible = page.speakerField.Visible = on;
}
