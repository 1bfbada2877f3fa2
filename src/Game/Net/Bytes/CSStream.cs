namespace Saltwing.Game;

/// <summary>A growing byte stream from which ranges can be removed. Unused streams are pooled and keep their old contents. Not
/// thread-safe. Only <see cref="HttpDownload"/> uses it.</summary>
public sealed class CSStream(int capacity = CSStream.FirstCapacity) : IDisposable
{
    const int FirstCapacity = 512, SmallestGrowth = 256, FirstSpares = 10, MostSpares = 20;

    static readonly Stack<CSStream> pool = new(Enumerable.Range(0, FirstSpares).Select(_ => new CSStream()));

    byte[]? data = new byte[capacity];
    int length, position;

    /// <summary>End of the furthest byte that was written.</summary>
    public int Length => Open(length);

    /// <summary>Index of the next byte to write, and the end of <see cref="ToArray"/>.</summary>
    public int Position => Open(position);

    public int Capacity
    {
        get => Data.Length;
        set
        {
            byte[] held = Data;
            Array.Resize(ref held, Math.Max(value, 0));
            data = held;
        }
    }

    byte[] Data => data ?? throw new ObjectDisposedException(nameof(CSStream));

    public static CSStream TakeStream(int capacity = FirstCapacity)
    {
        if (!pool.TryPop(out CSStream? spare))
            return new CSStream(capacity);
        spare.EnsureCapacity(capacity);
        return spare;
    }

    public static void RecycleStream(CSStream stream)
    {
        if (pool.Count < MostSpares)
            pool.Push(stream);
    }

    public void SetPosition(int value) => position = value;

    /// <summary>Makes room for so many bytes. True if a larger array was needed.</summary>
    public bool EnsureCapacity(int value)
    {
        if (value < 0)
            throw new IOException("a stream cannot be so long");
        if (value <= Data.Length)
            return false;
        Array.Resize(ref data, Math.Max(value, Math.Max(SmallestGrowth, 2 * Data.Length)));
        return true;
    }

    public void Reserve(int value) => EnsureCapacity(value);

    public byte[] ToArray() => Data.AsSpan(0, position).ToArray();

    public byte[] GetBuffer() => Data;

    public void SetBuffer(byte[] bytes)
    {
        data = bytes;
        length = bytes.Length;
    }

    public byte ReadByte(int index) => Data[index];

    public byte[] Read(int offset, int count) => Data.AsSpan(offset, count).ToArray();

    public void WriteByte(byte value) => Write([value], 0, 1);

    /// <summary>Writes at the current position. A closed stream ignores it.</summary>
    public void Write(byte[] source, int offset, int count)
    {
        if (data is not null)
            Write(source, position, offset, count);
    }

    /// <summary>Writes at a given index. A gap behind the old end is filled with zeros.</summary>
    public void Write(byte[] source, int destination, int offset, int count)
    {
        if (data is null)
        {
            Log.Error("bytes for a stream that is closed are lost");
            return;
        }
        ReadOnlySpan<byte> bytes = source.AsSpan(offset, count);
        int end = unchecked(destination + count);
        EnsureCapacity(end);
        if (destination > length)
            data.AsSpan(length, destination - length).Clear();
        bytes.CopyTo(data.AsSpan(destination));
        length = Math.Max(length, end);
        position = Math.Max(position, end);
    }

    /// <summary>Removes bytes and moves the ones behind them up.</summary>
    public void Remove(int offset, int count)
    {
        ArgumentOutOfRangeException.ThrowIfNegative(offset);
        ArgumentOutOfRangeException.ThrowIfGreaterThanOrEqual(offset, length);
        // removing everything also resets the position
        if (offset == 0 && count == length)
        {
            Data.AsSpan(0, length).Clear();
            length = position = 0;
            return;
        }
        Data.AsSpan((offset + count)..position).CopyTo(Data.AsSpan(offset));
        length = position -= count;
    }

    public void Close()
    {
        data = null;
        length = position = 0;
    }

    public void Dispose() => Close();

    public override string ToString() => $"{length} bytes, {position} of them in use, room for {data?.Length ?? 0}";

    int Open(int value) => data is null ? throw new ObjectDisposedException(nameof(CSStream)) : value;
}
