namespace Saltwing.Protocol;

/// <summary>A message of the game server's protocol. Decode into a new object only, because lists are appended to.</summary>
public interface BasicMsgStruct
{
    int MsgId { get; }

    /// <summary>Writes the whole frame from the start of the buffer. The length is only set on success.</summary>
    bool Pack(Span<byte> buffer, ref ushort length);

    /// <summary>Reads a whole frame. Its id and length were checked before.</summary>
    bool Unpack(ReadOnlySpan<byte> frame);
}

/// <summary>An answer with the result of its request; 0 is success, 1 an unspecified failure.</summary>
public interface IResult
{
    int Result { get; set; }
}

/// <summary>A message with a user id in its header: the receiver's own id in most answers, 0 in requests.</summary>
public interface IUserMessage
{
    int UserId { get; set; }
}
