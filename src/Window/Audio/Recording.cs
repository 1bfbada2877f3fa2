/*
 * Unpacks a QOA file into samples in managed memory. Read checks the first four bytes, lets Raylib
 * do the unpacking, copies the result and frees Raylib's memory. Only Read creates instances, so
 * Channels is 1 or 2.
 */
using Raylib_cs;

namespace Saltwing.Window;

/// <summary>Samples of a recorded sound, with one or two channels.</summary>
public sealed class Recording
{
    Recording(short[] samples, int channels, int rate)
    {
        Samples = samples;
        Channels = channels;
        Rate = rate;
    }

    public short[] Samples { get; }

    public int Channels { get; }

    public int Rate { get; }

    /// <summary>
    /// Counts samples per channel: 1,000 stereo samples give a length of 500.
    /// </summary>
    public int Length => Samples.Length / Channels;

    public static unsafe Recording Read(ReadOnlySpan<byte> file)
    {
        if (!file.StartsWith("qoaf"u8))
            throw new InvalidDataException("this is no sound");
        fixed (byte* ending = ".qoa\0"u8, bytes = file)
        {
            Wave wave = Raylib.LoadWaveFromMemory((sbyte*)ending, bytes, file.Length);
            try
            {
                if (wave.Data is null || wave.Channels is < 1 or > 2)
                    throw new InvalidDataException("the sound cannot be unpacked");
                // SampleCount counts per channel, so stereo needs twice as many; ToArray copies
                // them before the wave is unloaded.
                return new Recording(new ReadOnlySpan<short>(wave.Data, (int)(wave.SampleCount * wave.Channels)).ToArray(), (int)wave.Channels,
                    (int)wave.SampleRate);
            }
            finally
            {
                Raylib.UnloadWave(wave);
            }
        }
    }
}
