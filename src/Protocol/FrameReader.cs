using qxmsg;

namespace Saltwing.Protocol;

/// <summary>
/// Cuts the bytes of one connection into frames: receive into <see cref="Free"/>, tell <see cref="Received"/> how many
/// came, then take frames until there is none. Make a new reader, or clear this one, for every new connection.
/// </summary>
public sealed class FrameReader
{
    public const int SmallestFrame = 4, LargestFrame = ushort.MaxValue;

    byte[] bytes;
    int start, end;

    /// <param name="size">Bytes held at first. The buffer grows when a longer frame arrives.</param>
    public FrameReader(int size = 4096) => bytes = new byte[size];

    /// <summary>The stream holds a length that no frame can have. Nothing behind it can be trusted: close the connection.</summary>
    public bool IsBroken { get; private set; }

    /// <summary>Where the next bytes go; never empty after all whole frames were taken.</summary>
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
            // The announced length says what is still to come, but a peer gets that memory only for bytes it really sent.
            if (held == bytes.Length)
                Array.Resize(ref bytes, Math.Min(bytes.Length * 2, LargestFrame + 1));
            return bytes.AsMemory(end);
        }
    }

    public void Received(int count) => end += count;

    /// <summary>Takes the next whole frame. It stays valid until <see cref="Free"/> is asked for.</summary>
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
