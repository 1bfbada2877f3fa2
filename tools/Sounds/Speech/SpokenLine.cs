using System.Text;
using NVorbis;

namespace Saltwing.Sounds;

/// <summary>A spoken line. The words are recorded once and stored; the effect of the radio is added when the sounds are made.</summary>
/// <param name="name">name of the line's sound</param>
/// <param name="least">shortest length in seconds. The subtitle is shown while the sound plays, and some languages take longer to read than English takes to
/// say</param>
public sealed class SpokenLine(string name, string speaker, string words, double least = 0)
{
    const double Loudness = -17.8, OpensAt = 0.05, ClosesAfter = 0.03;
    const int LongestFile = 80;

    public string Name => name;
    public string Speaker => speaker;
    public string Words => words;

    /// <summary>Path of the recording below the folder of all recordings. It is made from the words, so changed words need a new recording.</summary>
    public string File { get; } = Path.Combine(Plain(speaker), Plain(words) + ".ogg");

    /// <param name="source">file with the words; with the line, for error messages</param>
    public Sound Sound(Speaker voice, byte[] recording, string source, int line) =>
        new(name, Loudness, () => Clip.Placed(Over(voice.Radio, Read(recording).High(90).Level(0))).Halve(), source, line)
        {
            Group = SoundGroup.Voice,
            Least = least,
            Recipe = $"{voice.Radio} {least} {Convert.ToHexString(System.Security.Cryptography.SHA256.HashData(recording))}",
        };

    static Layer Over(Radio radio, Layer voice)
    {
        if (radio.Static is not { } level) return voice.High(radio.Low).Drive(radio.Drive).Low(radio.High);
        Layer heard = voice.High(radio.Low, 0.6).Drive(radio.Drive).Low(radio.High, 0.8).Level(0).At(OpensAt);
        double end = heard.Seconds + ClosesAfter;
        Layer rustle = Layer.Noise(end, 165).Band(1500, 0.5).High(radio.Low + 70).Low(radio.High - 300).Hit(0.01, 60).Level(level);
        return Cockpit.Contact(161).Level(-9) + heard + rustle + Cockpit.Contact(164).Level(-11).At(end);
    }

    static Layer Read(byte[] recording)
    {
        using var reader = new VorbisReader(new MemoryStream(recording));
        var samples = new float[reader.TotalSamples];
        for (int at = 0, count; (count = reader.ReadSamples(samples, at, samples.Length - at)) > 0;) at += count;
        return Resample(samples, reader.SampleRate);
    }

    /// <summary>Changes the sample rate, with a smooth curve between the samples.</summary>
    static Layer Resample(float[] from, int rate)
    {
        float At(int i) => i >= 0 && i < from.Length ? from[i] : 0;
        return Layer.From(from.Length / (double)rate, t =>
        {
            double place = t * rate;
            int i = (int)place;
            double x = place - i, a = At(i - 1), b = At(i), c = At(i + 1), d = At(i + 2);
            return b + 0.5 * x * (c - a + x * (2 * a - 5 * b + 4 * c - d + x * (3 * (b - c) + d - a)));
        });
    }

    static string Plain(string text)
    {
        var plain = new StringBuilder();
        foreach (char letter in text.ToLowerInvariant())
        {
            if (char.IsAsciiLetterOrDigit(letter)) plain.Append(letter);
            else if (plain.Length > 0 && plain[^1] != '-' && letter is not '\'') plain.Append('-');
        }
        string whole = plain.ToString().Trim('-');
        return whole.Length <= LongestFile ? whole : $"{whole[..LongestFile]}-{whole.Aggregate(17u, (sum, letter) => sum * 31 + letter):x8}";
    }
}
