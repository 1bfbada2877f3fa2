/*
 * Holds the table of speech sounds that a sentence is built from, with the length, resonances and
 * hiss bands of each. Small builders fill in what one manner of sound has in common, the finished
 * records are indexed by name, and Find hands them out. Lexicon asks for them when it reads a
 * string of sounds, and Spelling does so to tell vowels from the rest. Utterance then turns the
 * lengths into stretches, Mouth moves between the resonances, and Talker shapes its noise from the
 * bands.
 */
namespace Saltwing.Sounds;

/// <summary>The sounds of English, measured on grown men. Other speakers have shorter or longer throats, which scales them all.</summary>
static class Phones
{
    /// <summary>
    /// Stands outside the table, so Find does not know it; Lexicon puts it in for a comma, and
    /// Utterance takes it as the neighbour at both ends of a sentence. Its resonances do not pull
    /// on other sounds, because Mouth uses the neighbour's place at a border with a pause.
    /// </summary>
    public static readonly Phone Pause = new("", Manner.Pause, 0.16, 0.1, new(500, 1500, 2500)) { Voiced = false };

    /// <summary>
    /// Columns are name, seconds, shortest, and the resonances in hertz, with a second triple where
    /// the sound moves. Utterance scales only the part above the shortest: IY at a share of 0.85
    /// lasts 0.055 + 0.1 * 0.85 = 0.14 s before pace. A name must be unique and must not end in a
    /// digit, which Lexicon would take for stress. Talker has three hiss filters, so three bands
    /// are the limit.
    /// </summary>
    static readonly Phone[] All =
    [
        Vowel("IY", 0.155, 0.055, (300, 2150, 2960), (280, 2220, 3000)),
        Vowel("IH", 0.135, 0.040, (400, 1880, 2570), (440, 1750, 2570)),
        Vowel("EY", 0.180, 0.070, (480, 1780, 2520), (330, 2080, 2600)),
        Vowel("EH", 0.150, 0.070, (550, 1720, 2500), (600, 1620, 2520)),
        Vowel("AE", 0.210, 0.080, (640, 1700, 2430), (670, 1560, 2470)),
        Vowel("AA", 0.220, 0.100, (710, 1180, 2600)),
        Vowel("AO", 0.220, 0.100, (600, 950, 2570), (620, 1020, 2590)),
        Vowel("AH", 0.140, 0.060, (630, 1220, 2550)),
        Vowel("AX", 0.085, 0.045, (500, 1400, 2450)),
        Vowel("IX", 0.080, 0.045, (420, 1700, 2500)),
        Vowel("OW", 0.210, 0.080, (540, 1080, 2300), (430, 860, 2300)),
        Vowel("UH", 0.150, 0.060, (450, 1120, 2350), (490, 1180, 2380)),
        Vowel("UW", 0.190, 0.070, (340, 1150, 2200), (310, 950, 2200)),
        Vowel("ER", 0.180, 0.080, (480, 1290, 1600), (450, 1310, 1560)),
        Vowel("AY", 0.240, 0.140, (680, 1190, 2550), (400, 1930, 2550)),
        Vowel("AW", 0.250, 0.100, (670, 1250, 2530), (430, 920, 2360)),
        Vowel("OY", 0.260, 0.150, (550, 920, 2400), (360, 1850, 2480)),

        Glide("W", 0.080, 0.060, (290, 640, 2150)),
        Glide("Y", 0.075, 0.040, (265, 2150, 3050)),
        Glide("R", 0.080, 0.040, (320, 1080, 1420)),
        Glide("L", 0.075, 0.040, (330, 1080, 2850)),
        Glide("LX", 0.090, 0.050, (460, 790, 2800)), // after a vowel the tongue's back is raised
        new("HH", Manner.Breath, 0.070, 0.035, new(500, 1500, 2500)) { Voiced = false },

        Nasal("M", 0.070, 0.055, (400, 1080, 2130)),
        Nasal("N", 0.065, 0.045, (400, 1560, 2560)),
        Nasal("NG", 0.090, 0.060, (400, 2050, 2700)),

        Fricative("F", 0.100, 0.070, (340, 1080, 2080), false, new(1500, 2400, -26), new(7200, 5000, -21)),
        Fricative("V", 0.065, 0.045, (230, 1080, 2080), true, new(1500, 2400, -33), new(7200, 5000, -28)),
        Fricative("TH", 0.095, 0.060, (320, 1290, 2540), false, new(1700, 1900, -28), new(6300, 3400, -20)),
        Fricative("DH", 0.050, 0.035, (270, 1290, 2540), true, new(1700, 1900, -36), new(6300, 3400, -31)),
        Fricative("S", 0.110, 0.070, (320, 1420, 2560), false, new(4300, 900, -13), new(6600, 2600, -7)),
        Fricative("Z", 0.080, 0.050, (250, 1420, 2560), true, new(4300, 900, -19), new(6600, 2600, -13)),
        Fricative("SH", 0.115, 0.080, (300, 1840, 2750), false, new(2600, 500, -9), new(3700, 1100, -8), new(5600, 2500, -15)),
        Fricative("ZH", 0.075, 0.050, (270, 1840, 2750), true, new(2600, 500, -15), new(3700, 1100, -14)),

        Stop("P", 0.085, 0.055, (350, 900, 2150), false, new(700, 900, -13), new(2200, 2500, -20)),
        Stop("B", 0.075, 0.050, (220, 950, 2150), true, new(700, 900, -17), new(2200, 2500, -25)),
        Stop("T", 0.070, 0.045, (350, 1720, 2650), false, new(3700, 1300, -9), new(6000, 2800, -9)),
        Stop("D", 0.065, 0.045, (220, 1720, 2650), true, new(3500, 1300, -14), new(6000, 2800, -15)),
        Stop("K", 0.075, 0.050, (330, 1950, 2600), false, new(1900, 500, -5), new(4200, 1800, -18)),
        Stop("G", 0.070, 0.050, (220, 1950, 2600), true, new(1900, 500, -9), new(4200, 1800, -23)),
        new("DX", Manner.Glide, 0.030, 0.022, new(270, 1650, 2600)), // a quick tap between vowels
        new("CH", Manner.Affricate, 0.140, 0.100, new(350, 1800, 2820)) { Voiced = false, Noise = [new(2700, 600, -8), new(3800, 1300, -8), new(5600, 2500, -15)] },
        new("JH", Manner.Affricate, 0.115, 0.080, new(260, 1800, 2820)) { Noise = [new(2700, 600, -13), new(3800, 1300, -13), new(5600, 2500, -20)] },
    ];

    /// <summary>
    /// Must stay below the table, since static fields are set in the order they are written.
    /// </summary>
    static readonly Dictionary<string, Phone> ByName = All.ToDictionary(phone => phone.Name);

    /// <summary>
    /// Expects the bare name in capitals, without a stress digit. An unknown name throws, so a
    /// mistyped sound in a word list or spelling rule shows up once a word uses it.
    /// </summary>
    public static Phone Find(string name) => ByName.TryGetValue(name, out var phone) ? phone : throw new FormatException($"there is no speech sound {name}");

    static Formants Aim((double, double, double) f) => new(f.Item1, f.Item2, f.Item3);

    /// <summary>
    /// Without a second triple the vowel holds still, because End falls back to From; AY has one,
    /// and its second resonance climbs from 1190 to 1930.
    /// </summary>
    static Phone Vowel(string name, double seconds, double shortest, (double, double, double) from, (double, double, double)? to = null) =>
        new(name, Manner.Vowel, seconds, shortest, Aim(from), to is { } end ? Aim(end) : null);

    static Phone Glide(string name, double seconds, double shortest, (double, double, double) at) => new(name, Manner.Glide, seconds, shortest, Aim(at));

    static Phone Nasal(string name, double seconds, double shortest, (double, double, double) at) => new(name, Manner.Nasal, seconds, shortest, Aim(at));

    static Phone Fricative(string name, double seconds, double shortest, (double, double, double) at, bool voiced, params Hiss[] noise) =>
        new(name, Manner.Fricative, seconds, shortest, Aim(at)) { Voiced = voiced, Noise = noise };

    /// <summary>
    /// The length covers the closure alone. Utterance adds the burst, which these bands colour, so
    /// P closes for up to its share of 0.085 s and then bursts for 0.009 * 1.6 = 0.0144 s.
    /// </summary>
    static Phone Stop(string name, double seconds, double shortest, (double, double, double) at, bool voiced, params Hiss[] noise) =>
        new(name, Manner.Stop, seconds, shortest, Aim(at)) { Voiced = voiced, Noise = noise };
}
