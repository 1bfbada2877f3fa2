using System.Buffers.Binary;

namespace Saltwing.Sounds;

/// <summary>
/// Writes files in the format "Quite OK Audio", which take a fifth of the space and are unpacked quickly. Each sample is predicted from the four before it. The
/// error of the prediction is stored in three bits, with one scale for twenty samples.
/// </summary>
public static class Packed
{
    const int HeaderBytes = 8, FrameHeaderBytes = 8, GuessBytes = 16, SliceBytes = 8;
    const int SliceSamples = 20, FrameSamples = 256 * SliceSamples;

    static readonly int[] scales = [1, 7, 21, 45, 84, 138, 211, 304, 421, 562, 731, 928, 1157, 1419, 1715, 2048];

    /// <summary>The code for each error, from −8 to 8 scales. <see cref="worth"/> is the value of each code in scales.</summary>
    static readonly int[] marks = [7, 7, 7, 5, 5, 3, 3, 1, 0, 0, 2, 2, 4, 4, 6, 6, 6];
    static readonly double[] worth = [0.75, -0.75, 2.5, -2.5, 4.5, -4.5, 7, -7];
    static readonly int[][] worths =
        [.. scales.Select(static scale => worth.Select(share => (int)Math.Round(share * scale, MidpointRounding.AwayFromZero)).ToArray())];

    /// <param name="playedAt">the pitch at which the game plays the file: the rate is written that much lower, so that the sound is as designed</param>
    internal static byte[] Write(Clip clip, double playedAt) => Write(
        [.. clip.Channels.Select(static channel => Array.ConvertAll(channel, static level => (short)Math.Round(Math.Clamp(level, -1, 1) * short.MaxValue)))],
        (int)Math.Round(clip.Rate / playedAt));

    public static byte[] Write(short[][] channels, int rate)
    {
        int length = channels[0].Length;
        var file = new byte[HeaderBytes + Enumerable.Range(0, (length + FrameSamples - 1) / FrameSamples)
            .Sum(frame => FrameLength(channels.Length, Math.Min(FrameSamples, length - frame * FrameSamples)))];
        "qoaf"u8.CopyTo(file);
        BinaryPrimitives.WriteInt32BigEndian(file.AsSpan(4), length);
        Guess[] guesses = channels.Select(static channel => Guess.Before(channel[0])).ToArray();
        var last = new int[channels.Length];
        int at = HeaderBytes;
        for (int from = 0; from < length; from += FrameSamples)
        {
            int samples = Math.Min(FrameSamples, length - from);
            Put((ulong)(uint)channels.Length << 56 | (ulong)(uint)rate << 32 | (ulong)(uint)samples << 16 | (uint)FrameLength(channels.Length, samples));
            foreach (Guess guess in guesses)
            {
                Put(guess.History);
                Put(guess.Weights);
            }
            for (int slice = from; slice < from + samples; slice += SliceSamples)
                for (int channel = 0; channel < channels.Length; channel++)
                    Put(Slice(channels[channel].AsSpan(slice, Math.Min(SliceSamples, from + samples - slice)), ref guesses[channel], ref last[channel]));
        }
        return file;

        void Put(ulong eight)
        {
            BinaryPrimitives.WriteUInt64BigEndian(file.AsSpan(at), eight);
            at += sizeof(ulong);
        }
    }

    /// <summary>Length of a file at pitch 1, in seconds.</summary>
    public static double Seconds(byte[] file) =>
        BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(4)) / (double)(BinaryPrimitives.ReadInt32BigEndian(file.AsSpan(HeaderBytes)) & 0xffffff);

    static int FrameLength(int channels, int samples) =>
        FrameHeaderBytes + channels * (GuessBytes + (samples + SliceSamples - 1) / SliceSamples * SliceBytes);

    /// <summary>Tries all scales for a slice and keeps the most accurate one. The scale of the slice before comes first, because it is usually right.</summary>
    static ulong Slice(ReadOnlySpan<short> samples, ref Guess guess, ref int last)
    {
        long least = long.MaxValue;
        ulong best = 0;
        Guess after = guess;
        int first = last;
        for (int i = 0; i < scales.Length; i++)
        {
            int scale = (first + i) % scales.Length;
            Guess trial = guess;
            ulong slice = (uint)scale;
            long off = 0;
            foreach (short sample in samples)
            {
                int guessed = trial.Next();
                int mark = marks[Math.Clamp(Divide(sample - guessed, scale), -8, 8) + 8], miss = worths[scale][mark];
                int heard = Math.Clamp(guessed + miss, short.MinValue, short.MaxValue);
                long wrong = sample - heard;
                off += wrong * wrong + trial.Strain();
                if (off > least)
                    break;
                trial.Learn(heard, miss);
                slice = slice << 3 | (uint)mark;
            }
            if (off >= least)
                continue;
            (least, best, after, last) = (off, slice << 3 * (SliceSamples - samples.Length), trial, scale);
        }
        guess = after;
        return best;
    }

    /// <summary>Divides and rounds away from 0, so that small errors stay audible.</summary>
    static int Divide(int miss, int scale)
    {
        int share = (miss * (((1 << 16) + scales[scale] - 1) / scales[scale]) + (1 << 15)) >> 16;
        return share + Math.Sign(miss) - Math.Sign(share);
    }

    /// <summary>Predicts the next sample from the last four, and adapts to each error.</summary>
    struct Guess
    {
        int h0, h1, h2, h3, w0, w1, w2, w3;

        /// <summary>Begins as if the sound had been constant before. Otherwise a loop that begins in the middle of a wave would click.</summary>
        public static Guess Before(short first) => new() { h0 = first, h1 = first, h2 = first, h3 = first, w2 = -(1 << 13), w3 = 1 << 14 };

        public readonly ulong History => Four(h0, h1, h2, h3);

        public readonly ulong Weights => Four(w0, w1, w2, w3);

        public readonly int Next() => (w0 * h0 + w1 * h1 + w2 * h2 + w3 * h3) >> 13;

        public void Learn(int heard, int miss)
        {
            int step = miss >> 4;
            w0 += h0 < 0 ? -step : step;
            w1 += h1 < 0 ? -step : step;
            w2 += h2 < 0 ? -step : step;
            w3 += h3 < 0 ? -step : step;
            (h0, h1, h2, h3) = (h1, h2, h3, heard);
        }

        /// <summary>Penalty for weights that are too large for the file.</summary>
        public readonly long Strain()
        {
            long over = Math.Max(0, (((long)w0 * w0 + (long)w1 * w1 + (long)w2 * w2 + (long)w3 * w3) >> 18) - 0x8ff);
            return over * over;
        }

        static ulong Four(int a, int b, int c, int d) => (ulong)(ushort)a << 48 | (ulong)(ushort)b << 32 | (ulong)(ushort)c << 16 | (ushort)d;
    }
}
