/*
 * Packs a small striped texture and decodes its blocks again with Read, a separate decoder for
 * single pixels, to compare each channel with the source.
 */
using Saltwing.Engine;
using Xunit;

namespace Saltwing.Window.Tests;

public sealed class PackingTests
{
    /// <summary>Unpacks a texture as graphics cards do. A matt grey plane must stay grey, with its stripes and its shine.</summary>
    [Fact]
    public void PaintKeepsItsColours()
    {
        byte[] pixels = [.. Enumerable.Range(0, 64).SelectMany(static i => i % 8 < 3 ? new byte[] { 200, 40, 30, (byte)(i * 3) }
            : [141, 141, 143, (byte)(i * 3)])];
        Mipmaps packed = Mipmaps.Of(new Picture(8, 8, pixels)).Pack();
        Assert.True(packed.IsPacked);
        for (int i = 0; i < 64; i++)
        {
            // Each block covers 4 by 4 pixels in 16 bytes. Pixel 37, in row 4 and column 5, is
            // pixel 1 of block 3.
            byte[] read = Read(packed.Pixels.AsSpan((i / 32 * 2 + i % 8 / 4) * 16, 16), i / 8 % 4 * 4 + i % 4);
            // Five bits make steps of about 8, so rounding alone can be off by 4.
            for (int channel = 0; channel < 4; channel++)
                Assert.InRange(read[channel], pixels[i * 4 + channel] - 6, pixels[i * 4 + channel] + 6);
        }
    }

    static byte[] Read(ReadOnlySpan<byte> square, int pixel)
    {
        ulong cover = BitConverter.ToUInt64(square), colour = BitConverter.ToUInt64(square[8..]);
        int place = (int)(cover >> (16 + pixel * 3) & 7), step = (int)(colour >> (32 + pixel * 2) & 3);
        // Places 2 to 7 lie one to six sevenths from the first end to the second: ends 100 and 30
        // with place 4 give 70.
        int down = place switch { 0 => 0, 1 => 7, _ => place - 1 };
        float share = step switch { 0 => 0f, 1 => 1f, 2 => 1f / 3f, _ => 2f / 3f };
        byte Mix(int shift, int most)
        {
            float first = (int)(colour >> shift) & most, last = (int)(colour >> (shift + 16)) & most;
            return (byte)((first + (last - first) * share) * 255f / most + 0.5f);
        }
        return [Mix(11, 31), Mix(5, 63), Mix(0, 31), (byte)((square[0] * (7 - down) + square[1] * down) / 7)];
    }
}
