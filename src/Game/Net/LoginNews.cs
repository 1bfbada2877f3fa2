using Entry = qxmsg.MSG_QX_GAME_USER_LOGIN_R._ERR;

namespace Saltwing.Game;

/// <summary>All that a login tells, from its first word to its last. The game hears it in one piece: no picture shows half of what the
/// player has, and a link that breaks on the way changes nothing.</summary>
sealed class LoginNews
{
    readonly List<byte[]> frames = [];

    /// <summary>Hands a message on, now or with the others.</summary>
    public void Take(ReadOnlySpan<byte> frame)
    {
        Entry? step = StepOf(frame);
        if (step == Entry.USER_BEGIN_LOAD)
            frames.Clear();
        if (step == Entry.USER_BEGIN_LOAD || (frames.Count > 0 && step is null))
        {
            frames.Add(frame.ToArray());
            return;
        }
        byte[][] told = step is null or Entry.SUCCEED ? [.. frames] : [];
        frames.Clear();
        if (told.Length > 0)
            BroadcastMsg.Instance.Hold();
        foreach (byte[] one in told)
            CallBackManager.Dispatch(one);
        CallBackManager.Dispatch(frame);
        BroadcastMsg.Instance.Release();
    }

    public void Forget() => frames.Clear();

    /// <summary>Nothing for a message that is no step of a login.</summary>
    static Entry? StepOf(ReadOnlySpan<byte> frame)
    {
        var answer = new MSG_QX_GAME_USER_LOGIN_R();
        return FrameReader.IdOf(frame) == answer.MsgId && answer.Unpack(frame) ? answer.e : null;
    }
}
