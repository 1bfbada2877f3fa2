namespace Saltwing.Sounds;

enum Manner { Vowel, Glide, Nasal, Fricative, Stop, Affricate, Breath, Pause }

/// <summary>The first three resonances of the mouth, in hertz.</summary>
readonly record struct Formants(double F1, double F2, double F3)
{
    public static Formants operator *(Formants f, double scale) => new(f.F1 * scale, f.F2 * scale, f.F3 * scale);

    public static Formants Between(Formants a, Formants b, double share) =>
        new(a.F1 + (b.F1 - a.F1) * share, a.F2 + (b.F2 - a.F2) * share, a.F3 + (b.F3 - a.F3) * share);
}

/// <summary>A band of noise that air makes at a narrow place.</summary>
readonly record struct Hiss(double Hertz, double Width, double Decibels);

/// <summary>One sound of speech: what the mouth aims at, and for how long.</summary>
/// <param name="Seconds">in a stressed syllable, spoken calmly</param>
/// <param name="Shortest">hurry cannot make it shorter</param>
/// <param name="To">where a diphthong goes</param>
sealed record Phone(string Name, Manner Manner, double Seconds, double Shortest, Formants From, Formants? To = null)
{
    public Formants End => To ?? From;
    public bool Voiced { get; init; } = true;
    public Hiss[] Noise { get; init; } = [];

    /// <summary>How much of a neighbour's beginning or end this sound decides.</summary>
    public double Grip => Manner switch
    {
        Manner.Stop or Manner.Affricate => 0.62,
        Manner.Fricative => 0.6,
        Manner.Nasal => 0.6,
        Manner.Glide => 0.55,
        _ => 0.5,
    };

    public bool IsVowel => Manner == Manner.Vowel;
    /// <summary>Closes the mouth far enough to bend the vowels beside it.</summary>
    public bool IsFirm => Manner is Manner.Stop or Manner.Affricate or Manner.Fricative or Manner.Nasal;
}
