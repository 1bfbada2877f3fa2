/*
 * Feeds bytes to a FrameReader as a connection would, by filling its free memory, reporting the
 * count and then taking out frames until none is left. One test varies the size of the portions,
 * the other sends a length that cannot be right.
 */
using qxmsg;

namespace Saltwing.Protocol.Tests;

public sealed class FrameReaderTests
{
    [Theory]
    [InlineData(1), InlineData(3), InlineData(50_000)]
    public void FramesComeOutWholeHoweverTheBytesArrive(int portion)
    {
        var stream = new List<byte>();
        // The lengths include a frame of only four bytes and the largest that 16 bits can express.
        int[] lengths = [4, 65_535, 8, 5_000, 4];
        foreach (int length in lengths)
        {
            byte[] frame = new byte[length];
            new Random(length).NextBytes(frame);
            CQXMSGIO.WriteUInt16At(frame, 0, (ushort)length);
            stream.AddRange(frame);
        }

        var reader = new FrameReader(16);
        var came = new List<byte>();
        var cut = new List<int>();
        for (int at = 0; at < stream.Count;)
        {
            Memory<byte> free = reader.Free;
            // The free memory may be smaller than the portion. It must not be empty once all whole
            // frames are taken, or this loop would never advance.
            int count = Math.Min(Math.Min(portion, free.Length), stream.Count - at);
            stream.GetRange(at, count).ToArray().CopyTo(free);
            reader.Received(count);
            at += count;
            while (reader.TakeFrame(out ReadOnlySpan<byte> frame))
            {
                cut.Add(frame.Length);
                came.AddRange(frame);
            }
        }
        Assert.Equal(lengths, cut);
        Assert.Equal(stream, came);
    }

    [Fact]
    public void AnImpossibleLengthBreaksTheStreamAfterTheGoodFrames()
    {
        var reader = new FrameReader();
        new byte[] { 4, 0, 1, 1, 3, 0, 1, 1, 4, 0, 1, 1 }.CopyTo(reader.Free);
        reader.Received(12);
        Assert.True(reader.TakeFrame(out _));
        Assert.False(reader.TakeFrame(out _));
        Assert.True(reader.IsBroken);
        // The third frame would be valid, but after a wrong length nobody can tell where a frame
        // starts, so it stays unread until Clear.
        Assert.False(reader.TakeFrame(out _));
        reader.Clear();
        Assert.False(reader.IsBroken);
    }
}
