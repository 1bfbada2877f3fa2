/*
 * Packs values into a 512-byte array with one position for writing and one for reading. Reads and
 * writes get their span from Next or Room, which both rely on Step to check the space and move the
 * position. No types are stored, so values must be read in the order and with the types in which
 * they were written. Only the pool is locked; a buffer itself belongs to one user at a time.
 */
using System.Buffers.Binary;
using System.Net;
using System.Text;

namespace Saltwing.Game.Net;

/// <summary>A buffer of fixed size for numbers and texts, little-endian. Writes that do not fit are ignored, reads past the end
/// return 0 or an empty text. Not used by the game.</summary>
public sealed class Buffer
{
    public const int BYTE_LEN = 1, BOOL_LEN = 1, SHORT16_LEN = 2, INT32_LEN = 4, FLOAT_LEN = 4, DOUBLE_LEN = 8, LONG_LEN = 8;

    const int capacity = 512;
    const byte True = (byte)'1', False = (byte)'0';

    static readonly List<Buffer> pool = new();

    int writePos, readPos;
    bool inPool;

    /// <summary>
    /// Step checks against capacity and not against the length of this array, so an array set here
    /// needs at least 512 bytes.
    /// </summary>
    public byte[] Data { get; set; } = new byte[capacity];

    /// <summary>Takes a buffer from the pool, or makes a new one. Thread-safe.</summary>
    public static Buffer Take()
    {
        lock (pool)
        {
            Buffer taken = pool.Pop() ?? new Buffer();
            taken.inPool = false;
            return taken;
        }
    }

    public static void ReleasePool()
    {
        lock (pool)
            pool.Release();
    }

    /// <summary>Returns the buffer to the pool. False if it is there already.</summary>
    public bool Recycle()
    {
        lock (pool)
        {
            if (inPool)
                return false;
            // Marked, reset and added under one lock, so that Take cannot hand it out half reset.
            // The caller must not use it afterwards, since another may hold it.
            inPool = true;
            Clear();
            pool.Add(this);
            return true;
        }
    }

    /// <summary>
    /// The bytes stay in Data, and reads are not limited to what was written, so old contents can
    /// still be read.
    /// </summary>
    public void Clear() => writePos = readPos = 0;

    public void ResetWrite() => writePos = 0;

    /// <summary>
    /// A shorter array leaves old bytes behind its end, and one longer than Data throws. The write
    /// position stays where it was.
    /// </summary>
    public void LoadBytes(byte[] bytes)
    {
        bytes.CopyTo(Data, 0);
        readPos = 0;
    }

    public Buffer Clone()
    {
        var copy = new Buffer();
        copy.LoadBytes(Data);
        return copy;
    }

    /// <summary>
    /// Filling an empty span does nothing, so this needs no check. BinaryPrimitives would throw,
    /// hence the checks in the wider writes.
    /// </summary>
    public void WriteByte(byte value) => Room(BYTE_LEN).Fill(value);

    public void WriteSByte(sbyte value) => WriteByte((byte)value);

    public void WriteBool(bool value) => WriteByte(value ? True : False);

    public void WriteInt16(short value) => WriteUInt16((ushort)value);

    public void WriteUInt16(ushort value)
    {
        if (Room(SHORT16_LEN) is { Length: > 0 } room)
            BinaryPrimitives.WriteUInt16LittleEndian(room, value);
    }

    public void WriteInt32(int value) => WriteUInt32((uint)value);

    public void WriteUInt32(uint value)
    {
        if (Room(INT32_LEN) is { Length: > 0 } room)
            BinaryPrimitives.WriteUInt32LittleEndian(room, value);
    }

    public void WriteSingle(float value) => WriteUInt32(BitConverter.SingleToUInt32Bits(value));

    public void WriteInt64(long value) => WriteUInt64((ulong)value);

    public void WriteUInt64(ulong value)
    {
        if (Room(LONG_LEN) is { Length: > 0 } room)
            BinaryPrimitives.WriteUInt64LittleEndian(room, value);
    }

    public void WriteDouble(double value) => WriteUInt64(BitConverter.DoubleToUInt64Bits(value));

    /// <summary>Writes the text with its length in front.</summary>
    public void WriteString(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // Length and text are checked together, or a length could be written without its text. At
        // position 500, a text of 11 bytes would end at 513 and is dropped whole.
        if (writePos + SHORT16_LEN + bytes.Length > capacity)
            return;
        WriteUInt16((ushort)bytes.Length);
        bytes.CopyTo(Room(bytes.Length));
    }

    /// <summary>
    /// No length is stored, so the reader must know the number of bytes.
    /// </summary>
    public void WriteRawString(string text)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        if (writePos + bytes.Length <= capacity)
            bytes.CopyTo(Room(bytes.Length));
    }

    /// <summary>Writes exactly <paramref name="size"/> bytes, padded with zeros.</summary>
    public void WriteFixedString(string text, int size)
    {
        byte[] bytes = Encoding.UTF8.GetBytes(text);
        // A text too long for its field throws, while a field that does not fit into the buffer is
        // ignored.
        ArgumentOutOfRangeException.ThrowIfGreaterThan(bytes.Length, size);
        Span<byte> room = Room(size);
        if (room.Length == 0)
            return;
        room.Clear();
        bytes.CopyTo(room);
    }

    public byte ReadByte() => Next(BYTE_LEN) is { Length: > 0 } next ? next[0] : (byte)0;

    public sbyte ReadSByte() => (sbyte)ReadByte();

    /// <summary>
    /// Only the character '1' counts as true, so a byte with the value 1 is false.
    /// </summary>
    public bool ReadBool() => ReadByte() == True;

    public short ReadInt16() => (short)ReadUInt16();

    public ushort ReadUInt16() => Next(SHORT16_LEN) is { Length: > 0 } next ? BinaryPrimitives.ReadUInt16LittleEndian(next) : (ushort)0;

    public int ReadInt32() => (int)ReadUInt32();

    public uint ReadUInt32() => Next(INT32_LEN) is { Length: > 0 } next ? BinaryPrimitives.ReadUInt32LittleEndian(next) : 0;

    public float ReadSingle() => BitConverter.UInt32BitsToSingle(ReadUInt32());

    public long ReadInt64() => (long)ReadUInt64();

    public ulong ReadUInt64() => Next(LONG_LEN) is { Length: > 0 } next ? BinaryPrimitives.ReadUInt64LittleEndian(next) : 0;

    public double ReadDouble() => BitConverter.UInt64BitsToDouble(ReadUInt64());

    /// <summary>
    /// If the text would run past the end, the result is empty, but the two length bytes are
    /// already consumed.
    /// </summary>
    public string ReadString() => ReadString(ReadUInt16());

    public string ReadString(ushort length) => Encoding.UTF8.GetString(Next(length));

    public void ReadString(int length, out string text) => text = Encoding.UTF8.GetString(Next(length));

    /// <summary>"192.168.1.20".</summary>
    public string ReadAddress() => Next(INT32_LEN) is { Length: > 0 } next ? new IPAddress(next).ToString() : "";

    /// <summary>The next bytes to write, or an empty span if they do not fit.</summary>
    Span<byte> Room(int size) => Step(ref writePos, size);

    ReadOnlySpan<byte> Next(int size) => Step(ref readPos, size);

    /// <summary>
    /// All or nothing: at position 510, a request for 4 bytes gets an empty span and leaves the
    /// position, so 2 bytes still fit. A negative size is refused in the same way.
    /// </summary>
    Span<byte> Step(ref int position, int size)
    {
        if (size < 0 || position + size > capacity)
            return default;
        position += size;
        return Data.AsSpan(position - size, size);
    }
}
