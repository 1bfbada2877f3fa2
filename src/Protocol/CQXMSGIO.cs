using System.Buffers.Binary;
using System.Numerics;

namespace qxmsg;

/// <summary>
/// Encodes and decodes the fields of messages. A body is a count byte and its fields in ascending order, each with a tag (wire type and
/// field number) and a payload. Zero bytes of numbers are left out, and so are fields with their default value. The methods do not throw on
/// invalid input, but return false.
/// </summary>
public static partial class CQXMSGIO
{
    public const int TYPE_STRUCT = 0, TYPE_LIST = 1, TYPE_STRING = 2, TYPE_BYTE = 3, TYPE_SHORT = 4, TYPE_INT = 5, TYPE_LONG = 6;
    public const int TYPE_LIMIT = 7, FIELD_LIMIT = 32;
    public const int MATCH_ERROR = 0, MATCH_OK = 1, MATCH_ABSENT = 2, MATCH_SKIP = 3;
    public const int SHORT_LENGTH_MAX = 127, MAX_LENGTH = 0x7fff;

    public static void WriteUInt16At(Span<byte> buffer, int offset, ushort value) =>
        BinaryPrimitives.WriteUInt16LittleEndian(buffer[offset..], value);

    public static void WriteInt32At(Span<byte> buffer, int offset, int value) =>
        BinaryPrimitives.WriteInt32LittleEndian(buffer[offset..], value);

    public static ushort ReadUInt16At(ReadOnlySpan<byte> buffer, int offset) =>
        BinaryPrimitives.ReadUInt16LittleEndian(buffer[offset..]);

    public static int ReadInt32At(ReadOnlySpan<byte> buffer, int offset) =>
        BinaryPrimitives.ReadInt32LittleEndian(buffer[offset..]);

    public static bool WriteTag(Span<byte> buffer, ref int pos, int type, int field)
    {
        if ((uint)pos >= (uint)buffer.Length || (uint)type >= TYPE_LIMIT || (uint)field >= FIELD_LIMIT)
            return false;
        buffer[pos++] = (byte)(type << 5 | field);
        return true;
    }

    public static bool ReadTag(ReadOnlySpan<byte> buffer, ref int pos, out int type, out int field)
    {
        type = field = 0;
        if ((uint)pos >= (uint)buffer.Length)
            return false;
        (type, field) = (buffer[pos] >> 5, buffer[pos] & FIELD_LIMIT - 1);
        pos++;
        return type < TYPE_LIMIT;
    }

    /// <summary>Writes a mask of the bytes that are not 0, and then those bytes, lowest first.</summary>
    public static bool WritePacked(Span<byte> buffer, ref int pos, ulong value)
    {
        int room = buffer.Length - pos;
        if (room < 9 && room < 1 + NonZeroBytes(value))
            return false;
        int mask = 0, at = pos + 1;
        for (int bit = 1; value != 0; value >>= 8, bit <<= 1)
        {
            if ((byte)value == 0)
                continue;
            mask |= bit;
            buffer[at++] = (byte)value;
        }
        buffer[pos] = (byte)mask;
        pos = at;
        return true;
    }

    static int NonZeroBytes(ulong value)
    {
        int count = 0;
        for (; value != 0; value >>= 8)
            count += (byte)value == 0 ? 0 : 1;
        return count;
    }

    public static bool ReadPacked(ReadOnlySpan<byte> buffer, ref int pos, int bytes, out ulong value)
    {
        value = 0;
        if ((uint)pos >= (uint)buffer.Length)
            return false;
        int mask = buffer[pos] & (1 << bytes) - 1, at = pos + 1;
        if (at + BitOperations.PopCount((uint)mask) > buffer.Length)
            return false;
        for (int shift = 0; mask != 0; mask >>= 1, shift += 8)
            if ((mask & 1) != 0)
                value |= (ulong)buffer[at++] << shift;
        pos = at;
        return true;
    }

    /// <summary>Writes a length: up to 127 in one byte, above that in two with the top bit set.</summary>
    public static bool WriteLength(Span<byte> buffer, ref int pos, int length)
    {
        bool small = length <= SHORT_LENGTH_MAX;
        if ((uint)length > MAX_LENGTH || pos + (small ? 1 : 2) > buffer.Length)
            return false;
        if (!small)
            buffer[pos++] = (byte)(length >> 8 | 0x80);
        buffer[pos++] = (byte)length;
        return true;
    }

    public static bool ReadLength(ReadOnlySpan<byte> buffer, ref int pos, out int length)
    {
        length = 0;
        if ((uint)pos >= (uint)buffer.Length)
            return false;
        length = buffer[pos++];
        if (length <= SHORT_LENGTH_MAX)
            return true;
        if (pos >= buffer.Length)
            return false;
        length = (length & SHORT_LENGTH_MAX) << 8 | buffer[pos++];
        return true;
    }
}
