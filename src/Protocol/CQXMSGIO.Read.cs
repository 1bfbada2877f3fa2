/*
 * Decodes a message body field by field from a byte span. Each field begins with a tag byte that
 * holds its type in the top three bits and its number below them. Callers read the fields in
 * ascending order and hand on the same pos and count, where count is the number of fields left in
 * the body; Find skips smaller numbers and stops before greater ones. The readers return false
 * only for an invalid body, and true both for a field that was read and for a missing one. Skipped
 * structures and lists are walked recursively, because they carry no length in bytes.
 */
using System.Text;

namespace qxmsg;

/// <summary>Reads fields. A missing field leaves its value unchanged; unknown fields before it are skipped.</summary>
public static partial class CQXMSGIO
{
    /// <summary>Greatest nesting of bodies in a skipped field. The protocol's own messages need three.</summary>
    const int DeepestSkip = 8;

    /// <summary>Compares the next tag with a field, without moving the position.</summary>
    public static int MatchTag(ReadOnlySpan<byte> buffer, int pos, int type, int field)
    {
        // The cast turns a negative position into a huge number, so one comparison covers both
        // ends.
        if ((uint)pos >= (uint)buffer.Length)
            return MATCH_ERROR;
        int tag = buffer[pos];
        if (tag == (type << 5 | field))
            return MATCH_OK;
        // Because numbers ascend, a greater one proves that the wanted field is missing. If field
        // 3 is wanted, a tag of field 5 gives MATCH_ABSENT and one of field 2 MATCH_SKIP. Field 3
        // itself gets here only with another type, which is an error.
        int found = tag & FIELD_LIMIT - 1;
        return found > field ? MATCH_ABSENT : found < field ? MATCH_SKIP : MATCH_ERROR;
    }

    /// <summary>Moves the position behind the tag of a field. Returns whether the field was found, is missing, or the body is invalid.</summary>
    static int Find(ReadOnlySpan<byte> buffer, ref int pos, int type, int field, ref int count)
    {
        // Once count is zero, the next byte belongs to whatever follows the body, so it is not
        // looked at.
        while (count > 0)
        {
            int match = MatchTag(buffer, pos, type, field);
            if (match == MATCH_SKIP)
            {
                if (!SkipField(buffer, ref pos))
                    return MATCH_ERROR;
                count--;
                continue;
            }
            if (match == MATCH_OK)
            {
                pos++;
                count--;
            }
            // A missing field leaves pos at the tag that was found, for the next reader. In a body
            // with fields 1 and 4, a search for 3 skips 1, lowers count from 2 to 1 and stops
            // before the tag of 4.
            return match;
        }
        return MATCH_ABSENT;
    }

    public static bool ReadByte(ReadOnlySpan<byte> buffer, ref int pos, ref byte value, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_BYTE, field, ref count);
        if (match != MATCH_OK)
            return match == MATCH_ABSENT;
        if (pos >= buffer.Length)
            return false;
        value = buffer[pos++];
        return true;
    }

    public static bool ReadSByte(ReadOnlySpan<byte> buffer, ref int pos, ref sbyte value, int field, ref int count)
    {
        // The old value goes through ReadByte and back, so that a missing field leaves it as it
        // was. The other converting readers do the same.
        byte bits = (byte)value;
        bool read = ReadByte(buffer, ref pos, ref bits, field, ref count);
        value = (sbyte)bits;
        return read;
    }

    public static bool ReadUInt16(ReadOnlySpan<byte> buffer, ref int pos, ref ushort value, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_SHORT, field, ref count);
        if (match != MATCH_OK)
            return match == MATCH_ABSENT;
        // A short takes two plain bytes, while int and long are packed.
        if (pos + 2 > buffer.Length)
            return false;
        value = ReadUInt16At(buffer, pos);
        pos += 2;
        return true;
    }

    public static bool ReadInt16(ReadOnlySpan<byte> buffer, ref int pos, ref short value, int field, ref int count)
    {
        ushort bits = (ushort)value;
        bool read = ReadUInt16(buffer, ref pos, ref bits, field, ref count);
        value = (short)bits;
        return read;
    }

    public static bool ReadInt32(ReadOnlySpan<byte> buffer, ref int pos, ref int value, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_INT, field, ref count);
        if (match != MATCH_OK)
            return match == MATCH_ABSENT;
        // ReadPacked moves pos itself, so no step follows as in ReadUInt16.
        if (!ReadPacked(buffer, ref pos, 4, out ulong packed))
            return false;
        value = (int)packed;
        return true;
    }

    public static bool ReadUInt32(ReadOnlySpan<byte> buffer, ref int pos, ref uint value, int field, ref int count)
    {
        int signed = (int)value;
        bool read = ReadInt32(buffer, ref pos, ref signed, field, ref count);
        value = (uint)signed;
        return read;
    }

    public static bool ReadSingle(ReadOnlySpan<byte> buffer, ref int pos, ref float value, int field, ref int count)
    {
        // A float travels as an int field with the same 32 bits, so 1f is 0x3F800000. Converting
        // the number instead of the bits would lose the fraction.
        int bits = BitConverter.SingleToInt32Bits(value);
        bool read = ReadInt32(buffer, ref pos, ref bits, field, ref count);
        value = BitConverter.Int32BitsToSingle(bits);
        return read;
    }

    public static bool ReadInt64(ReadOnlySpan<byte> buffer, ref int pos, ref long value, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_LONG, field, ref count);
        if (match != MATCH_OK)
            return match == MATCH_ABSENT;
        if (!ReadPacked(buffer, ref pos, 8, out ulong packed))
            return false;
        value = (long)packed;
        return true;
    }

    public static bool ReadUInt64(ReadOnlySpan<byte> buffer, ref int pos, ref ulong value, int field, ref int count)
    {
        long bits = (long)value;
        bool read = ReadInt64(buffer, ref pos, ref bits, field, ref count);
        value = (ulong)bits;
        return read;
    }

    public static bool ReadDouble(ReadOnlySpan<byte> buffer, ref int pos, ref double value, int field, ref int count)
    {
        // Here the 64 bits travel in a long field; 1.0 is 0x3FF0000000000000.
        long bits = BitConverter.DoubleToInt64Bits(value);
        bool read = ReadInt64(buffer, ref pos, ref bits, field, ref count);
        value = BitConverter.Int64BitsToDouble(bits);
        return read;
    }

    public static bool ReadString(ReadOnlySpan<byte> buffer, ref int pos, ref string value, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_STRING, field, ref count);
        if (match != MATCH_OK)
            return match == MATCH_ABSENT;
        // Comparing with the bytes that are left, and not pos + length with the end, keeps a great
        // length from overflowing the sum. With 10 bytes left, a length of 11 fails.
        if (!ReadLength(buffer, ref pos, out int length) || length > buffer.Length - pos)
            return false;
        // Bytes that are not valid UTF-8 do not fail; the decoder puts U+FFFD in their place.
        value = length == 0 ? "" : Encoding.UTF8.GetString(buffer.Slice(pos, length));
        pos += length;
        return true;
    }

    /// <summary>Reads the number of elements of a list. The caller then reads the body of each.</summary>
    public static bool ReadListHeader(ReadOnlySpan<byte> buffer, ref int pos, out int elements, out bool present, int field, ref int count)
    {
        elements = 0;
        int match = Find(buffer, ref pos, TYPE_LIST, field, ref count);
        // Tells an empty list from a missing one, as elements is 0 for both. It is already true
        // when ReadLength fails, so the return value must be checked first.
        present = match == MATCH_OK;
        return present ? ReadLength(buffer, ref pos, out elements) : match == MATCH_ABSENT;
    }

    /// <summary>Reads the tag of a structure. The caller then reads its body if it is present.</summary>
    public static bool ReadStructTag(ReadOnlySpan<byte> buffer, ref int pos, out bool present, int field, ref int count)
    {
        int match = Find(buffer, ref pos, TYPE_STRUCT, field, ref count);
        present = match == MATCH_OK;
        // A missing structure also returns true, so only present tells whether a body follows.
        // That body begins with a byte that counts its fields.
        return match != MATCH_ERROR;
    }

    /// <summary>Skips one field of any type.</summary>
    public static bool SkipField(ReadOnlySpan<byte> buffer, ref int pos) => SkipFields(buffer, ref pos, 1);

    /// <summary>Skips the remaining fields of a body, which a newer version may have added.</summary>
    public static bool SkipFields(ReadOnlySpan<byte> buffer, ref int pos, int fields) => SkipFields(buffer, ref pos, fields, DeepestSkip);

    /// <summary>
    /// The depth says how many further levels of bodies may follow. It starts at DeepestSkip and
    /// falls by one per level; at 0, plain fields and empty lists still pass, but a body fails.
    /// This bounds the recursion, and so the stack, whatever the input holds.
    /// </summary>
    static bool SkipFields(ReadOnlySpan<byte> buffer, ref int pos, int fields, int depth)
    {
        for (; fields > 0; fields--)
        {
            if ((uint)pos >= (uint)buffer.Length)
                return false;
            int bodies = 0, length = 0;
            // A case whose condition fails ends in default, so an unreadable length or number
            // stops the skip just as an unknown type does. ReadLength and ReadPacked have moved
            // pos already; length is only what remains to be jumped over.
            switch (buffer[pos++] >> 5)
            {
                case TYPE_STRUCT: bodies = 1; break;
                case TYPE_LIST when ReadLength(buffer, ref pos, out bodies): break;
                case TYPE_STRING when ReadLength(buffer, ref pos, out length): break;
                case TYPE_BYTE: length = 1; break;
                case TYPE_SHORT: length = 2; break;
                case TYPE_INT when ReadPacked(buffer, ref pos, 4, out _): break;
                case TYPE_LONG when ReadPacked(buffer, ref pos, 8, out _): break;
                default: return false;
            }
            if (length > buffer.Length - pos || (bodies > 0 && depth == 0))
                return false;
            pos += length;
            // A structure and a list element have the same form, a count byte and then fields, so
            // one loop serves both.
            for (; bodies > 0; bodies--)
                if (!SkipStruct(buffer, ref pos, depth - 1))
                    return false;
        }
        return true;
    }

    /// <summary>
    /// The count byte is passed before SkipFields starts, because pos goes by reference and the
    /// arguments are evaluated first. A count of 0 ends the body right there.
    /// </summary>
    static bool SkipStruct(ReadOnlySpan<byte> buffer, ref int pos, int depth) =>
        pos < buffer.Length && SkipFields(buffer, ref pos, buffer[pos++], depth);
}
