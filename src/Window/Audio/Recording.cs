using System.Buffers.Binary;
using System.Runtime.InteropServices;

namespace Saltwing.Window;

/// <summary>The samples of a 16-bit WAV file, one or two channels.</summary>
public sealed class Recording
{
    const int Preamble = 12, ChunkHeader = 8;

    Recording(short[] samples, int channels, int rate)
    {
        Samples = samples;
        Channels = channels;
        Rate = rate;
    }

    public short[] Samples { get; }

    public int Channels { get; }

    public int Rate { get; }

    public int Length => Samples.Length / Channels;

    public static Recording Read(ReadOnlySpan<byte> wave)
    {
        if (wave.Length < Preamble || !wave.StartsWith("RIFF"u8))
            throw new InvalidDataException("this is no WAV file");
        int channels = 0, rate = 0;
        for (int at = Preamble; at + ChunkHeader <= wave.Length;)
        {
            ReadOnlySpan<byte> name = wave.Slice(at, 4);
            int length = BinaryPrimitives.ReadInt32LittleEndian(wave[(at + 4)..]);
            at += ChunkHeader;
            if (length < 0 || length > wave.Length - at)
                throw new InvalidDataException("the WAV file is cut off");
            ReadOnlySpan<byte> chunk = wave.Slice(at, length);
            if (name.SequenceEqual("fmt "u8) && length >= 16)
            {
                channels = BinaryPrimitives.ReadInt16LittleEndian(chunk[2..]);
                rate = BinaryPrimitives.ReadInt32LittleEndian(chunk[4..]);
                int bits = BinaryPrimitives.ReadInt16LittleEndian(chunk[14..]);
                if (bits != 16 || channels is < 1 or > 2 || rate <= 0)
                    throw new InvalidDataException($"{bits} bits, {channels} channels at {rate} a second cannot be played");
            }
            else if (name.SequenceEqual("data"u8) && channels > 0)
            {
                int whole = length / (channels * sizeof(short)) * channels;
                return new Recording(MemoryMarshal.Cast<byte, short>(chunk)[..whole].ToArray(), channels, rate);
            }
            at += length + (length & 1);
        }
        throw new InvalidDataException("the WAV file has no sound in it");
    }
}
