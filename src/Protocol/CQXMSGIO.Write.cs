/*
 * Appends fields to a caller's buffer, moving pos forward and raising count for each field really
 * written, because a body starts with the number of its fields. The number methods, after
 * comparing with the default where they take one, end in PutByte, PutShort or PutPacked, which
 * write tag and payload and only then raise count. Callers must write fields in ascending order,
 * as nothing here checks that. False means that something did not fit or was out of range; pos may
 * already be past the tag by then, so the partial output is useless.
 */
using System.Runtime.CompilerServices;
using System.Text;

namespace qxmsg;

/// <summary>Writes fields. A value that equals its default is left out; all others increase the count.</summary>
public static partial class CQXMSGIO
{
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool WriteByte(Span<byte> buffer, ref int pos, byte value, byte standard, int field, ref int count) =>
        value == standard || PutByte(buffer, ref pos, value, field, ref count);

    /// <summary>
    /// The casts keep the bits, so equal values stay equal, and -1 is sent as the byte 255.
    /// </summary>
    public static bool WriteSByte(Span<byte> buffer, ref int pos, sbyte value, sbyte standard, int field, ref int count) =>
        WriteByte(buffer, ref pos, (byte)value, (byte)standard, field, ref count);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool WriteUInt16(Span<byte> buffer, ref int pos, ushort value, ushort standard, int field, ref int count) =>
        value == standard || PutShort(buffer, ref pos, value, field, ref count);

    public static bool WriteInt16(Span<byte> buffer, ref int pos, short value, short standard, int field, ref int count) =>
        WriteUInt16(buffer, ref pos, (ushort)value, (ushort)standard, field, ref count);

    /// <summary>
    /// The cast to uint comes before the widening to ulong, so a negative number has four bytes at
    /// most: -1 becomes the mask 0x0F and four bytes 0xFF, not eight.
    /// </summary>
    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool WriteInt32(Span<byte> buffer, ref int pos, int value, int standard, int field, ref int count) =>
        value == standard || PutPacked(buffer, ref pos, (uint)value, TYPE_INT, field, ref count);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool WriteUInt32(Span<byte> buffer, ref int pos, uint value, uint standard, int field, ref int count) =>
        value == standard || PutPacked(buffer, ref pos, value, TYPE_INT, field, ref count);

    [MethodImpl(MethodImplOptions.AggressiveInlining)]
    public static bool WriteInt64(Span<byte> buffer, ref int pos, long value, long standard, int field, ref int count) =>
        value == standard || PutPacked(buffer, ref pos, (ulong)value, TYPE_LONG, field, ref count);

    public static bool WriteUInt64(Span<byte> buffer, ref int pos, ulong value, ulong standard, int field, ref int count) =>
        WriteInt64(buffer, ref pos, (long)value, (long)standard, field, ref count);

    /// <summary>Floating-point numbers are always written, even those with the default value.</summary>
    public static bool WriteSingle(Span<byte> buffer, ref int pos, float value, int field, ref int count) =>
        PutPacked(buffer, ref pos, BitConverter.SingleToUInt32Bits(value), TYPE_INT, field, ref count);

    /// <summary>
    /// Packs the raw bits, which suits round numbers: 1.0 is 0x3FF0000000000000, so its payload is
    /// the mask 0xC0 and the bytes F0 3F.
    /// </summary>
    public static bool WriteDouble(Span<byte> buffer, ref int pos, double value, int field, ref int count) =>
        PutPacked(buffer, ref pos, BitConverter.DoubleToUInt64Bits(value), TYPE_LONG, field, ref count);

    public static bool WriteString(Span<byte> buffer, ref int pos, string value, string standard, int field, ref int count)
    {
        if (value == standard)
            return true;
        if (!WriteTag(buffer, ref pos, TYPE_STRING, field))
            return false;
        // The length of a short text always fits into one byte, so the text can be encoded without measuring it first.
        int at = pos + 1;
        // A char needs at most three bytes in UTF-8, so 42 chars give no more than 126. The check
        // of at keeps the slice from throwing when the tag took the last byte.
        if (value.Length <= SHORT_LENGTH_MAX / 3 && at <= buffer.Length && Encoding.UTF8.TryGetBytes(value, buffer[at..], out int size))
            buffer[pos] = (byte)size;
        else
        {
            size = Encoding.UTF8.GetByteCount(value);
            // The size is checked before copying, because GetBytes throws on a short span. 200
            // bytes get the length 0x80 0xC8, and more than 32767 are refused.
            if (!WriteLength(buffer, ref pos, size) || size > buffer.Length - pos)
                return false;
            at = pos;
            Encoding.UTF8.GetBytes(value, buffer[at..]);
        }
        pos = at + size;
        count++;
        return true;
    }

    /// <summary>Writes the number of elements of a list. The caller then writes the body of each.</summary>
    public static bool WriteListHeader(Span<byte> buffer, ref int pos, int elements, int field, ref int count)
    {
        // No default is compared, so an empty list still takes a tag and a zero length. The list
        // counts as one field, whatever its number of elements.
        if (!WriteTag(buffer, ref pos, TYPE_LIST, field) || !WriteLength(buffer, ref pos, elements))
            return false;
        count++;
        return true;
    }

    /// <summary>Writes the tag of a structure. The caller then writes its body.</summary>
    public static bool WriteStructTag(Span<byte> buffer, ref int pos, int field, ref int count)
    {
        if (!WriteTag(buffer, ref pos, TYPE_STRUCT, field))
            return false;
        // Counts the structure as one field of the enclosing body; its own body needs a separate
        // count.
        count++;
        return true;
    }

    static bool PutByte(Span<byte> buffer, ref int pos, byte value, int field, ref int count)
    {
        // WriteTag has already moved pos, so the second check is for the payload byte.
        if (!WriteTag(buffer, ref pos, TYPE_BYTE, field) || pos >= buffer.Length)
            return false;
        buffer[pos++] = value;
        count++;
        return true;
    }

    static bool PutShort(Span<byte> buffer, ref int pos, ushort value, int field, ref int count)
    {
        if (!WriteTag(buffer, ref pos, TYPE_SHORT, field) || pos + 2 > buffer.Length)
            return false;
        WriteUInt16At(buffer, pos, value);
        pos += 2;
        count++;
        return true;
    }

    /// <summary>
    /// Field 3 with the int 256 becomes the tag 0xA3, the mask 0x02 and the byte 0x01. A value of 0
    /// is just a tag and an empty mask.
    /// </summary>
    static bool PutPacked(Span<byte> buffer, ref int pos, ulong value, int type, int field, ref int count)
    {
        if (!WriteTag(buffer, ref pos, type, field) || !WritePacked(buffer, ref pos, value))
            return false;
        count++;
        return true;
    }
}
