using qxmsg;

namespace Saltwing.Protocol;

/// <summary>
/// A number that a request carries, and then its answer, so that it can be asked again after a lost link and still happens
/// once. It travels in a field of its own behind all others, which readers that know nothing of it skip.
/// </summary>
public static class RequestNumber
{
    /// <summary>Bytes that a number adds to a frame at most.</summary>
    public const int Room = 11;

    const int Field = CQXMSGIO.FIELD_LIMIT - 1;

    static int HeaderOf(BasicMsgStruct message) => message is IUserMessage ? 8 : 4;

    /// <summary>Adds the number to a packed frame. False when the buffer or the frame has no room left.</summary>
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

    /// <summary>0 when the frame carries none.</summary>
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
