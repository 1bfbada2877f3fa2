/*
 * The byte stream, the message buffer and the list of the network code are tested at their limits.
 * Each test makes one object and changes it step by step, so every expected value depends on all
 * calls before it.
 */
using Buffer = Saltwing.Game.Net.Buffer;

namespace Saltwing.Game.Tests.Net;

public sealed class BytesTests
{
    [Fact]
    public void AStreamFillsGapsAndClosesThem()
    {
        var stream = new CSStream(10);
        stream.Write([9, 9, 9], 0, 3);
        // The position is now 3 beyond the end, and the next write fills bytes 3 to 5 with zeros.
        stream.SetPosition(6);
        stream.Write([1, 2, 3], 1, 2);
        Assert.Equal([9, 9, 9, 0, 0, 0, 2, 3], stream.ToArray());
        // These are bytes 9 to 11, one more than the capacity of 10, which makes the stream grow
        // to 256.
        stream.Write(new byte[3], 0, 3);
        Assert.Equal(256, stream.Capacity);
        stream.Remove(0, 6);
        Assert.Equal([2, 3, 0, 0, 0], stream.ToArray());
        stream.SetPosition(1);
        stream.Remove(0, 5);
        Assert.Equal((0, 0), (stream.Length, stream.Position));
        stream.Close();
        stream.WriteByte(1);
        Assert.Throws<ObjectDisposedException>(() => stream.Length);
        Assert.Throws<ObjectDisposedException>(() => stream.Capacity = 20);
    }

    [Fact]
    public void ABufferKeepsItsBounds()
    {
        var buffer = new Buffer();
        buffer.WriteInt32(-5);
        buffer.WriteDouble(0.25);
        buffer.WriteBool(true);
        buffer.WriteString("Möwe");
        Assert.Equal((-5, 0.25, true, "Möwe"), (buffer.ReadInt32(), buffer.ReadDouble(), buffer.ReadBool(), buffer.ReadString()));

        buffer.Clear();
        // This string does not fit and leaves nothing behind. The 510 raw bytes fill 0 to 509, the
        // number takes 510 and 511 with its low byte first, and the 7 is dropped.
        buffer.WriteString(new string('x', 511));
        buffer.WriteRawString(new string('y', 510));
        buffer.WriteUInt16(0x0201);
        buffer.WriteByte(7);
        Assert.Equal([(byte)'y', 1, 2], buffer.Data[509..]);
        Assert.True(buffer.Recycle());
        Assert.False(buffer.Recycle());
    }

    [Fact]
    public void AListGrowsAndForgives()
    {
        var list = new Saltwing.Game.Net.List<string>();
        foreach (string word in (string[])["c2", "a1", "c1", "b1"])
            list.Add(word);
        // Only first letters are compared, so c2 must stay before c1, as it was added.
        list.Sort((x, y) => x[0] - y[0]);
        list.Insert(1, "new");
        // An index beyond the end appends, and removing at one does nothing.
        list.Insert(99, "last");
        list.RemoveAt(42);
        Assert.True(list.Remove("b1"));
        Assert.Equal(["a1", "new", "c2", "c1", "last"], list);
        Assert.Equal(("last", 4), (list.Pop(), list.Count));
    }
}
