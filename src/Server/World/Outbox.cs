using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// Messages of requests whose changes are not on the disk yet. They are packed at once, so whatever happens to a message
/// afterwards changes nothing for its receiver.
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

    /// <summary>Bytes that wait here.</summary>
    public int Size => filled;

    /// <summary>Of the present request; 0 for one that the game will not ask again.</summary>
    public long Number => number;

    /// <summary>The present request is an earlier one that the game asks again.</summary>
    public bool Repeats(long earlier) => number != 0 && number == earlier;

    /// <summary>What is posted from now on belongs to another request.</summary>
    /// <param name="number">0 for one without a number: the game will not ask it again</param>
    /// <param name="answer">the message that answers it and takes the number back</param>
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

    /// <summary>Frames that were packed on another day.</summary>
    public void Post(Link link, ReadOnlySpan<byte> frames)
    {
        while (bytes.Length - filled < frames.Length)
            Array.Resize(ref bytes, bytes.Length * 2);
        frames.CopyTo(bytes.AsSpan(filled));
        posted.Add(new(link, filled, frames.Length, number != 0));
        filled += frames.Length;
    }

    /// <summary>Takes the number back to a game whose request has no answer of its own, or did not get it.</summary>
    public void Acknowledge(Link link)
    {
        if (number == 0 || answered)
            return;
        answer = MSG_QX_GAME_PING_R._MSG_QX_GAME_PING_R;
        Post(link, new MSG_QX_GAME_PING_R());
    }

    /// <summary>The present request tells other players something: to ask it again would tell it twice.</summary>
    public bool ReachesOthers(Link own) => posted.Skip(firstOfRequest).Any(packed => packed.Link != own);

    /// <summary>What a game that lost the link must hear again: the answer, what it won and what it said. It learns all else by logging
    /// in.</summary>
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

    /// <summary>For code that must not act on a change before it is on the disk.</summary>
    public void After(Action then) => afterwards.Add((posted.Count, then));

    /// <summary>Closes a connection behind the messages for it.</summary>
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

    /// <summary>Forgets what the present request has posted.</summary>
    public void Drop()
    {
        if (posted.Count > firstOfRequest)
            filled = posted[firstOfRequest].Start;
        posted.RemoveRange(firstOfRequest, posted.Count - firstOfRequest);
        afterwards.RemoveAll(one => one.Place >= firstOfRequest);
        answered = false;
    }

    /// <summary>The changes behind these answers are lost. Links whose game will not ask again by itself are closed.</summary>
    public void Lose()
    {
        foreach (Packed packed in posted.Where(packed => !packed.IsAskedAgain))
            packed.Link.Close();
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
