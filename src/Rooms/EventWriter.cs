/*
 * Builds one event at a time in an array that grows but never shrinks. Begin drops the previous
 * event and stores the code, the other methods append through Room, and Written shows the result.
 * Fields carry no tag, so a reader must take them in exactly the order they were written.
 */
using System.Buffers.Binary;
using System.Numerics;
using System.Text;

namespace Saltwing.Rooms;

/// <summary>Writes the fields of events to a buffer, which is reused. Numbers are big-endian.</summary>
public sealed class EventWriter
{
    byte[] bytes = new byte[512];
    int filled;

    /// <summary>
    /// A view of the reused array, so use it before the next Begin.
    /// </summary>
    public ReadOnlySpan<byte> Written => bytes.AsSpan(0, filled);

    public void Begin(byte code)
    {
        filled = 0;
        Room(1)[0] = code;
    }

    public void Bool(bool value) => Room(1)[0] = value ? (byte)1 : (byte)0;

    /// <summary>Writes a number in as few bytes as possible; small ones of either sign take one.</summary>
    public void Int(int value) => Long(value);

    public void Long(long value)
    {
        // Moves the sign to the lowest bit: -1 becomes 1, and 300 becomes 600, sent as 0xD8 0x04.
        for (ulong left = (ulong)(value << 1 ^ value >> 63); ; left >>= 7)
        {
            Room(1)[0] = (byte)(left > 127 ? left | 128 : left);
            if (left <= 127)
                return;
        }
    }

    public void Short(short value) => BinaryPrimitives.WriteInt16BigEndian(Room(2), value);

    public void Float(float value) => BinaryPrimitives.WriteSingleBigEndian(Room(4), value);

    public void Double(double value) => BinaryPrimitives.WriteDoubleBigEndian(Room(8), value);

    public void Text(string value)
    {
        int length = Encoding.UTF8.GetByteCount(value);
        Int(length);
        Encoding.UTF8.GetBytes(value, Room(length));
    }

    public void Vector(Vector3 value)
    {
        Float(value.X);
        Float(value.Y);
        Float(value.Z);
    }

    /// <summary>
    /// W goes first, as EventReader.Rotation expects.
    /// </summary>
    public void Rotation(Quaternion value)
    {
        Float(value.W);
        Float(value.X);
        Float(value.Y);
        Float(value.Z);
    }

    /// <summary>
    /// Fill the whole span before the next call: it may hold old bytes, and growing replaces the
    /// array.
    /// </summary>
    Span<byte> Room(int count)
    {
        if (filled + count > bytes.Length)
            Array.Resize(ref bytes, Math.Max(filled + count, bytes.Length * 2));
        filled += count;
        return bytes.AsSpan(filled - count, count);
    }
}
