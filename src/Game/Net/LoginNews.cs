using Entry = qxmsg.MSG_QX_GAME_USER_LOGIN_R._ERR;

namespace Saltwing.Game;

/// <summary>Collects all messages of a login and dispatches them at the end. So no frame shows half of the player's data, and a connection
/// that breaks during the login changes nothing.</summary>
sealed class LoginNews
{
    readonly List<byte[]> frames = [];

    /// <summary>Dispatches a message, or keeps it until the login is complete.</summary>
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

    /// <summary>The login step in a message, or null for any other message.</summary>
    static Entry? StepOf(ReadOnlySpan<byte> frame)
    {
        var answer = new MSG_QX_GAME_USER_LOGIN_R();
        return FrameReader.IdOf(frame) == answer.MsgId && answer.Unpack(frame) ? answer.e : null;
    }
}
