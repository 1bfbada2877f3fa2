using qxmsg;

namespace Saltwing.Protocol;

/// <summary>
/// Splits the bytes of one connection into frames. Receive into <see cref="Free"/>, call <see cref="Received"/> with the number of bytes,
/// then take frames until there are none. Every new connection needs a new or cleared reader.
/// </summary>
public sealed class FrameReader
{
    public const int SmallestFrame = 4, LargestFrame = ushort.MaxValue;

    byte[] bytes;
    int start, end;

    /// <param name="size">Initial size of the buffer. It grows when a longer frame arrives.</param>
    public FrameReader(int size = 4096) => bytes = new byte[size];

    /// <summary>True when the stream contains an impossible length. The following bytes cannot be interpreted, so close the connection.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>Free part of the buffer, for the next bytes. It is never empty once all complete frames have been taken.</summary>
    public Memory<byte> Free
    {
        get
        {
            int held = end - start;
            if (start > 0)
            {
                bytes.AsSpan(start, held).CopyTo(bytes);
                (start, end) = (0, held);
            }
            // The buffer only grows for bytes that have arrived, so a peer cannot reserve memory by announcing a long frame.
            if (held == bytes.Length)
                Array.Resize(ref bytes, Math.Min(bytes.Length * 2, LargestFrame + 1));
            return bytes.AsMemory(end);
        }
    }

    public void Received(int count) => end += count;

    /// <summary>Takes the next complete frame. It stays valid until <see cref="Free"/> is read.</summary>
    public bool TakeFrame(out ReadOnlySpan<byte> frame)
    {
        frame = default;
        int held = end - start;
        if (IsBroken || held < 2)
            return false;
        int length = CQXMSGIO.ReadUInt16At(bytes, start);
        IsBroken = length < SmallestFrame;
        if (IsBroken || held < length)
            return false;
        frame = bytes.AsSpan(start, length);
        start += length;
        return true;
    }

    public void Clear()
    {
        start = end = 0;
        IsBroken = false;
    }

    public static ushort IdOf(ReadOnlySpan<byte> frame) => CQXMSGIO.ReadUInt16At(frame, 2);
}
