namespace Saltwing.Battle;

/// <summary>What is said in a battle, line after line.</summary>
public abstract partial class MapModeBasicCtl
{
    /// <summary>When the present line ends, or the last one ended.</summary>
    protected double spokenUntil { get; set; }

    /// <summary>Plays a chain of dialogue lines, then what comes after them. The display goes on when a line has been heard; without a display, each
    /// line takes its time all the same.</summary>
    public IEnumerator<Wait> PlayStroy(IEnumerator<Wait>? then, int storyId)
    {
        if (StroyDataMgr.Instance.GetStoryRow(storyId) is not { } line)
        {
            // a line that is missing must not stop the mission
            if (then is not null)
                yield return Wait.For(then);
            yield break;
        }
        spokenUntil = Clock.Time + line.duration;
        IEnumerator<Wait>? next = line.nextStoryId != 0 ? PlayStroy(then, line.nextStoryId) : then;
        if (Messenger.IsHeard(Constant.DIALOGUE_LINE))
        {
            Messenger.BroadcastEvent(Constant.DIALOGUE_LINE, line, next);
            yield return Wait.Frame;
            yield break;
        }
        yield return (float)line.duration;
        if (next is not null)
            yield return Wait.For(next);
    }
}
