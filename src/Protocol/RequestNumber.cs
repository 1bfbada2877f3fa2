using qxmsg;

namespace Saltwing.Protocol;

/// <summary>
/// A number in a request and its answer. A client can repeat the request after a lost connection, and the server still executes it only once.
/// The number is an additional last field, which readers that do not know it skip.
/// </summary>
public static class RequestNumber
{
    /// <summary>Greatest number of bytes that a request number adds to a frame.</summary>
    public const int Room = 11;

    const int Field = CQXMSGIO.FIELD_LIMIT - 1;

    static int HeaderOf(BasicMsgStruct message) => message is IUserMessage ? 8 : 4;

    /// <summary>Adds a request number to a packed frame. False when the buffer or the frame is full.</summary>
    public static bool Write(BasicMsgStruct message, Span<byte> buffer, ref ushort length, long number)
    {
        int body = HeaderOf(message), pos = length, count = 0;
        if (length + Room > Math.Min(buffer.Length, ushort.MaxValue))
            return false;
        if (pos == body)
            buffer[pos++] = 0;
        CQXMSGIO.WriteInt64(buffer, ref pos, number, 0, Field, ref count);
        buffer[body] += (byte)count;
        CQXMSGIO.WriteUInt16At(buffer, 0, length = (ushort)pos);
        return true;
    }

    /// <summary>Reads the request number of a frame, 0 when it has none.</summary>
    public static long Read(BasicMsgStruct message, ReadOnlySpan<byte> frame)
    {
        int pos = HeaderOf(message);
        long number = 0;
        if (frame.Length <= pos)
            return 0;
        int count = frame[pos++];
        return CQXMSGIO.ReadInt64(frame, ref pos, ref number, Field, ref count) ? number : 0;
    }
}
