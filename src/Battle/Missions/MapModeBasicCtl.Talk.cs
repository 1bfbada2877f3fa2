namespace Saltwing.Battle;

/// <summary>Radio dialogue of a battle.</summary>
public abstract partial class MapModeBasicCtl
{
    /// <summary>Battle time at which the current line of dialogue ends, or the last one ended.</summary>
    protected double spokenUntil { get; set; }

    /// <summary>Plays a chain of dialogue lines, then the given routine. The display continues the chain when a line has been heard; without a
    /// display, each line takes its duration.</summary>
    public IEnumerator<Wait> PlayStroy(IEnumerator<Wait>? then, int storyId)
    {
        if (StroyDataMgr.Instance.GetStoryRow(storyId) is not { } line)
        {
            // a missing line must not stop the mission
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
