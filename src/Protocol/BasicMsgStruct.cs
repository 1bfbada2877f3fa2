namespace Saltwing.Protocol;

/// <summary>A message of the game server's protocol. Decode into a new object only: lists are appended to.</summary>
public interface BasicMsgStruct
{
    int MsgId { get; }

    /// <summary>Writes the whole frame from the start of the buffer. The length is set on success only.</summary>
    bool Pack(Span<byte> buffer, ref ushort length);

    /// <summary>Reads a whole frame. The id and the length in its header were checked when the frame was cut out.</summary>
    bool Unpack(ReadOnlySpan<byte> frame);
}

/// <summary>An answer that tells how its request went; 0 is success, 1 an unnamed failure.</summary>
public interface IResult
{
    int Result { get; set; }
}

/// <summary>A message with a user id in its header: the receiver's own in most answers, 0 in requests.</summary>
public interface IUserMessage
{
    int UserId { get; set; }
}
