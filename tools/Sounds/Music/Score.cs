using System.Globalization;

namespace Saltwing.Sounds;

/// <param name="At">sixteenths from the beginning</param>
/// <param name="Key">semitones; 69 is the A of 440 hertz</param>
/// <param name="Force">0 to 1: loudness and brightness</param>
sealed record Note(double At, double Sixteenths, double Key, double Force);

sealed class Track(string name, string voice, Dictionary<string, double> settings)
{
    public string Name => name;
    public string Voice => voice;
    public List<Note> Notes { get; } = [];
    public double Setting(string key, double otherwise = 0) => settings.GetValueOrDefault(key, otherwise);
}

/// <summary>
/// Reads music from text:
/// <code>
/// tempo 88  bars 24
/// chord Dm D2 A3 D4 F4                  bass note first
/// harmony Dm Dm Bb C,Am                 one word a bar; a comma shares the bar
/// track arp Pluck level=-30 room=-12    name, voice, settings
///   1-8  .3>.8  1.2.3.2.                bars, force at the beginning and the end, notes
///   9    .7     D4:1.5 A4:2.5 | G4:4
/// </code>
/// The notes of a track are written in one of three ways. `hold` plays the upper notes of each chord as long as the chord lasts. A melody has notes with their
/// length in beats, `-` for rests, and bar lines, which are checked. Anything else is a pattern of sixteenths that repeats: a digit is a note of the chord (0
/// is the bass), `-` extends the note, `.` is silence, and o x X are drum strokes. `bars 24 twice` plays all bars again, without the tracks that have `once=1`,
/// to give listeners a rest from the melody.
/// </summary>
sealed class Score
{
    const int Bar = 16;
    static readonly Dictionary<char, double> Strokes = new() { ['o'] = 0.45, ['x'] = 0.75, ['X'] = 1 };

    readonly Dictionary<string, double[]> chords = [];
    readonly List<(double At, double Length, double[] Keys)> harmony = [];

    public double Tempo { get; private set; }
    public int Bars { get; private set; }
    public double Length => Bars * Bar;
    public List<Track> Tracks { get; } = [];

    public Score(string text)
    {
        bool twice = false;
        foreach (string line in text.Split('\n'))
        {
            string[] words = line.Split(' ', StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0) continue;
            switch (words[0])
            {
                case "tempo": (Tempo, Bars, twice) = (Number(words[1]), int.Parse(words[3]), words.Length > 4); break;
                case "chord": chords[words[1]] = [.. words[2..].Select(Key)]; break;
                case "harmony": AddHarmony(words[1..]); break;
                case "track": Tracks.Add(new Track(words[1], words[2], Settings(words[3..]))); break;
                default: AddLine(Tracks[^1], words); break;
            }
        }
        if (twice) PlayAgain();
    }

    void PlayAgain()
    {
        foreach (Track? track in Tracks.Where(track => track.Setting("once") == 0))
            track.Notes.AddRange([.. track.Notes.Select(note => note with { At = note.At + Length })]);
        Bars *= 2;
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);

    static Dictionary<string, double> Settings(string[] words) =>
        words.Select(word => word.Split('=')).ToDictionary(pair => pair[0], pair => Number(pair[1]));

    /// <summary>Number of a key. Its name is a letter, optionally # or b, and the octave.</summary>
    static double Key(string name)
    {
        int step = "C D EF G A B".IndexOf(name[0]);
        int shift = name[1] switch { '#' => 1, 'b' => -1, _ => 0 };
        return 12 * (name[^1] - '0' + 1) + step + shift;
    }

    void AddHarmony(string[] bars)
    {
        foreach (string bar in bars)
        {
            string[] names = bar.Split(',');
            foreach (string name in names)
            {
                double at = harmony.Count == 0 ? 0 : harmony[^1].At + harmony[^1].Length;
                harmony.Add((at, Bar / (double)names.Length, chords[name]));
            }
        }
    }

    void AddLine(Track track, string[] words)
    {
        string[] bars = words[0].Split('-');
        string[] force = words[1].Split('>');
        double start = (int.Parse(bars[0]) - 1) * Bar, end = int.Parse(bars[^1]) * Bar;
        double from = Number(force[0]), to = Number(force[^1]);

        IEnumerable<Note> notes = words[2] == "hold" ? Hold(start, end)
            : words.Any(word => word.Contains(':')) ? Melody(start, words[2..], $"{track.Name}, bar {bars[0]}")
            : Pattern(start, end, string.Concat(words[2..]));
        foreach (Note? note in notes)
        {
            double share = end > start ? Math.Clamp((note.At - start) / (end - start), 0, 1) : 0;
            track.Notes.Add(note with { Force = note.Force * (from + (to - from) * share), Key = note.Key + track.Setting("shift") });
        }
    }

    IEnumerable<Note> Hold(double start, double end) =>
        from chord in harmony
        where chord.At >= start && chord.At < end
        from key in chord.Keys[1..]
        select new Note(chord.At, chord.Length, key, 1);

    static IEnumerable<Note> Melody(double start, string[] words, string where)
    {
        double at = start, length = 4;
        foreach (string word in words)
        {
            if (word == "|")
            {
                if (Math.Abs((at - start) % Bar) > 0.001) throw new FormatException($"{where}: a bar line after {(at - start) / 4} beats");
                continue;
            }
            string[] parts = word.Split(':');
            if (parts.Length > 1) length = Number(parts[1]) * 4;
            if (parts[0] != "-") yield return new Note(at, length, Key(parts[0]), 1);
            at += length;
        }
    }

    IEnumerable<Note> Pattern(double start, double end, string pattern)
    {
        for (double at = start; at < end; at++)
        {
            int place = (int)(at - start) % pattern.Length;
            char sign = pattern[place];
            if (sign is '.' or '-') continue;
            int length = 1;
            while (place + length < pattern.Length && pattern[place + length] == '-') length++;
            yield return Strokes.TryGetValue(sign, out double stroke)
                ? new Note(at, length, 60, stroke)
                : new Note(at, length, ChordKey(at, sign - '0'), Weight((int)at));
        }
    }

    double ChordKey(double at, int digit)
    {
        double[] keys = harmony.Last(chord => chord.At <= at).Keys;
        if (digit == 0) return keys[0];
        int upper = keys.Length - 1;
        return keys[1 + (digit - 1) % upper] + 12 * ((digit - 1) / upper);
    }

    /// <summary>Players stress the beat.</summary>
    static double Weight(int sixteenth) => (sixteenth % 4, sixteenth % 2) switch { (0, _) => 1, (_, 0) => 0.86, _ => 0.74 };
}
