namespace Saltwing.Sounds;

/// <summary>16-bit WAV files.</summary>
public static class Wave
{
    const int HeaderBytes = 44, BytesASecondAt = 28;

    /// <param name="playedAt">the pitch at which the game plays the file: its rate is written that much lower, so it then sounds as designed</param>
    internal static byte[] Write(Clip clip, double playedAt)
    {
        int channels = clip.Channels.Length, rate = (int)Math.Round(clip.Rate / playedAt), bytes = clip.Length * channels * sizeof(short);
        var memory = new MemoryStream(HeaderBytes + bytes);
        using var file = new BinaryWriter(memory);
        file.Write("RIFF"u8);
        file.Write(HeaderBytes - 8 + bytes);
        file.Write("WAVEfmt "u8);
        file.Write(16);
        file.Write((short)1);
        file.Write((short)channels);
        file.Write(rate);
        file.Write(rate * channels * sizeof(short));
        file.Write((short)(channels * sizeof(short)));
        file.Write((short)16);
        file.Write("data"u8);
        file.Write(bytes);
        for (int i = 0; i < clip.Length; i++)
            foreach (var channel in clip.Channels)
                file.Write((short)Math.Round(Math.Clamp(channel[i], -1, 1) * short.MaxValue));
        return memory.ToArray();
    }

    /// <summary>How long a file written here plays at pitch 1.</summary>
    public static double Seconds(byte[] wave) => (wave.Length - HeaderBytes) / (double)BitConverter.ToInt32(wave, BytesASecondAt);
}
