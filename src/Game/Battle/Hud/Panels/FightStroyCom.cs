namespace Saltwing.Game;

/// <summary>Shows who speaks and what, for as long as the line takes, then goes on with whatever follows.</summary>
public sealed class FightStroyCom : Component
{
    const float PauseSeconds = 0.5f;

    FightPage.FighterMainFrame page = null!;
    readonly Queue<(Configs.FightStroyData Line, IEnumerator<Wait>? Then)> waiting = [];
    int shown;
    bool talking;

    public void Init(FightPage.FighterMainFrame view)
    {
        page = view;
        // films hide the page, but not what is said in them
        if (view.Parent is { } window)
        {
            // what stands at the foot of the page stays readable on it
            window.AddChild(view.lineBand, 0);
            window.AddChild(view.speakerField);
            window.AddChild(view.lineField);
            window.AddChild(view.skipField);
        }
        Show(false);
        this.Listen(Constant.DIALOGUE_LINE, StroyTextUpdate);
        this.Listen(FightConst.BATTLE_OVER, FallSilent);
    }

    protected override void OnUpdate() => page.skipField.Visible = FightMgr.Inst is { playEnterVideo: true } && !page.Visible;

    void StroyTextUpdate(Configs.FightStroyData line, IEnumerator<Wait>? then)
    {
        // another line waits until a talk has ended
        if (line.voiceId != 0 && talking)
            waiting.Enqueue((line, then));
        else
            Speak(line, then);
    }

    void Speak(Configs.FightStroyData line, IEnumerator<Wait>? then)
    {
        talking = true;
        page.lineField.Text = line.lineText;
        page.speakerField.Text = line.speakerName;
        Show(true);
        float seconds = line.voiceId == 0
            ? line.duration
            : GameVoiceCtrl.Instance.PlayChapterVoice($"story-{line.voiceId}", 1f, stopFirst: false);
        Run(DisplayStroy(++shown, seconds, then));
    }

    /// <summary>Another line may have taken its place meanwhile; what was to follow this one still does.</summary>
    IEnumerator<Wait> DisplayStroy(int line, float seconds, IEnumerator<Wait>? then)
    {
        yield return Wait.Real(seconds);
        if (line == shown)
            Show(false);
        yield return Wait.Real(PauseSeconds);
        talking = line != shown;
        // the same talk goes on first
        if (then is not null)
            Run(then);
        if (!talking && waiting.TryDequeue(out var next))
            Speak(next.Line, next.Then);
    }

    /// <summary>What was still to be said is about a battle that is over.</summary>
    void FallSilent()
    {
        StopRoutines();
        waiting.Clear();
        if (talking)
            GameVoiceCtrl.Instance.FallSilent();
        talking = false;
        Show(false);
    }

    void Show(bool on) => page.lineBand.Visible = page.lineField.Visible = page.speakerField.Visible = on;
}
