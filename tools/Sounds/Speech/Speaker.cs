namespace Saltwing.Sounds;

/// <param name="Hertz">middle of the voice</param>
/// <param name="Throat">1 for a grown man, about 1.16 for a woman: a shorter throat rings higher</param>
/// <param name="Pace">1 is calm</param>
/// <param name="Melody">how far the voice moves from its middle, in semitones for a stressed syllable; 0 drones</param>
public sealed record Speaker(double Hertz, double Throat, double Pace, double Melody, bool OnRadio = true)
{
    static readonly Dictionary<string, Speaker> Known = new()
    {
        ["Computer"] = new(202, 1.16, 1.12, 1.2, OnRadio: false),
        ["Control"] = new(104, 1, 1.08, 1.8),
        ["You"] = new(118, 1.01, 1.14, 2),
        ["Pim"] = new(190, 1.15, 1.2, 2.6),
        ["Bram"] = new(92, 0.97, 0.95, 0.9),
        ["Dunn"] = new(114, 0.99, 1.05, 2.2),
        ["Captain Fenn"] = new(172, 1.13, 1, 2.4),
        ["Hanne"] = new(205, 1.17, 1.16, 3),
        ["Red Tail"] = new(182, 1.12, 0.98, 1.6),
        ["Admiral Tarn"] = new(84, 0.94, 1.02, 1.4),
        ["Commissioner Vane"] = new(196, 1.16, 1.02, 0.6),
    };

    /// <summary>Everybody has a voice; whoever is not listed gets one that belongs to the name.</summary>
    public static Speaker Find(string name)
    {
        if (Known.TryGetValue(name, out var speaker)) return speaker;
        var chance = new Chance(name.Aggregate(17, (sum, letter) => sum * 31 + letter));
        bool woman = chance.Next() < 0.5;
        return new(woman ? chance.Between(175, 215) : chance.Between(92, 138), (woman ? 1.15 : 1) * chance.Between(0.97, 1.03), chance.Between(1.05, 1.2), chance.Between(1.6, 2.6));
    }
}
