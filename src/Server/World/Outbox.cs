using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// Messages of requests whose changes are not on the disk yet. They are packed at once, so later changes of a message object do not affect them.
/// </summary>
public sealed class Outbox
{
    readonly record struct Packed(Link Link, int Start, int Length, bool IsAskedAgain, bool Closes = false);

    readonly List<Packed> posted = [];
    readonly List<(int Place, Action Then)> afterwards = [];
    byte[] bytes = new byte[0x10000];
    int filled, firstOfRequest;
    long number;
    int answer;
    bool answered;

    /// <summary>Size of the waiting messages, in bytes.</summary>
    public int Size => filled;

    /// <summary>Number of the current request; 0 for a request that the game will not repeat.</summary>
    public long Number => number;

    /// <summary>Whether the current request is a repetition of an earlier one.</summary>
    public bool Repeats(long earlier) => number != 0 && number == earlier;

    /// <summary>Begins the messages of the next request.</summary>
    /// <param name="number">the request's number; 0 for one that the game will not repeat</param>
    /// <param name="answer">id of the message that answers the request and returns its number</param>
    public void Begin(long number = 0, int answer = 0)
    {
        (this.number, this.answer, answered) = (number, answer, false);
        firstOfRequest = posted.Count;
    }

    public void Post(Link link, BasicMsgStruct message)
    {
        ushort length = 0;
        while (!message.Pack(bytes.AsSpan(filled), ref length))
            Grow(message);
        bool answers = number != 0 && !answered && message.MsgId == answer;
        answered |= answers;
        if (answers)
            while (!RequestNumber.Write(message, bytes.AsSpan(filled), ref length, number))
                Grow(message);
        posted.Add(new(link, filled, length, number != 0));
        filled += length;
    }

    /// <summary>Posts frames that have been packed before.</summary>
    public void Post(Link link, ReadOnlySpan<byte> frames)
    {
        while (bytes.Length - filled < frames.Length)
            Array.Resize(ref bytes, bytes.Length * 2);
        frames.CopyTo(bytes.AsSpan(filled));
        posted.Add(new(link, filled, frames.Length, number != 0));
        filled += frames.Length;
    }

    /// <summary>Returns the request's number to the game if the request has no answer of its own, or did not get it.</summary>
    public void Acknowledge(Link link)
    {
        if (number == 0 || answered)
            return;
        answer = MSG_QX_GAME_PING_R._MSG_QX_GAME_PING_R;
        Post(link, new MSG_QX_GAME_PING_R());
    }

    /// <summary>Leaves the current request without an answer. False for a request that the game would not repeat.</summary>
    public bool LeaveOpen()
    {
        bool repeats = number != 0;
        number = 0;
        return repeats;
    }

    /// <summary>Whether the current request sends something to other players, who would get it twice if the request was repeated.</summary>
    public bool ReachesOthers(Link own) => posted.Skip(firstOfRequest).Any(packed => packed.Link != own);

    /// <summary>
    /// The messages that a game must get again after a lost connection: the answer, rewards, and the player's own chat messages. Everything else is sent at the
    /// login.
    /// </summary>
    public byte[] Answers(Link link)
    {
        using var frames = new MemoryStream();
        foreach (Packed packed in posted.Skip(firstOfRequest).Where(packed => packed.Link == link))
        {
            ReadOnlySpan<byte> frame = bytes.AsSpan(packed.Start, packed.Length);
            int id = FrameReader.IdOf(frame);
            if (id == answer || id is MSG_QX_GAME_REWARD_LIST_R._MSG_QX_GAME_REWARD_LIST_R or MSG_QX_FRIEND_DATA_CHAT_R._MSG_QX_FRIEND_DATA_CHAT_R)
                frames.Write(frame);
        }
        return frames.ToArray();
    }

    /// <summary>Runs code when all changes so far are on the disk.</summary>
    public void After(Action then) => afterwards.Add((posted.Count, then));

    /// <summary>Closes a connection after its last messages.</summary>
    public void Close(Link link)
    {
        link.IsDeaf = true;
        posted.Add(new(link, filled, 0, number != 0, Closes: true));
    }

    public void Deliver()
    {
        foreach (Packed packed in posted)
            packed.Link.Write(bytes.AsSpan(packed.Start, packed.Length));
        foreach ((_, Action then) in afterwards)
            then();
        foreach (Packed packed in posted)
        {
            if (packed.Closes)
                packed.Link.CloseAfterwards();
            else
                packed.Link.Flush();
        }
        Clear();
    }

    /// <summary>Removes the messages of the current request.</summary>
    public void Drop()
    {
        foreach (Packed packed in posted.Skip(firstOfRequest))
            packed.Link.HasMissed = true;
        if (posted.Count > firstOfRequest)
            filled = posted[firstOfRequest].Start;
        posted.RemoveRange(firstOfRequest, posted.Count - firstOfRequest);
        afterwards.RemoveAll(one => one.Place >= firstOfRequest);
        answered = false;
    }

    /// <summary>Removes all messages, because the changes behind them are lost. Connections whose game will not repeat its request are closed.</summary>
    public void Lose()
    {
        foreach (Packed packed in posted)
        {
            packed.Link.HasMissed = true;
            if (!packed.IsAskedAgain)
                packed.Link.Close();
        }
        Clear();
    }

    void Clear()
    {
        posted.Clear();
        afterwards.Clear();
        filled = 0;
        Begin();
    }

    void Grow(BasicMsgStruct message)
    {
        if (bytes.Length - filled > ushort.MaxValue + RequestNumber.Room)
            throw new InvalidOperationException($"{message.GetType().Name} is too long for a frame");
        Array.Resize(ref bytes, bytes.Length * 2);
    }
}
