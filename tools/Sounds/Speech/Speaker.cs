namespace Saltwing.Sounds;

/// <summary>A speaking person of the story: the synthetic voice that is used, how it is changed, and the radio that it comes through.</summary>
/// <param name="Tone">semitones above the original voice</param>
/// <param name="Throat">1 for the original voice; higher values sound like a shorter throat</param>
/// <param name="Pace">speed; 1 is calm</param>
/// <param name="Life">how much the pitch of the woman's voice moves; 0 is monotonous</param>
public sealed record Speaker(Lender Lender, double Tone, double Throat, double Pace, double Life, Radio Radio)
{
    static readonly Radio Clear = new(280, 5000, 1, -46);

    static readonly Dictionary<string, Speaker> Known = new()
    {
        ["Computer"] = new(Lender.Woman, -3, 0.94, 1, 0.4, new(120, 7500, 1, null)),
        ["Control"] = new(Lender.Man, 0, 1, 1, 1, new(280, 4800, 2, -42)),
        ["You"] = new(Lender.Woman, -7, 0.87, 1.05, 1, new(300, 4500, 2, -42)),
        ["Pim"] = new(Lender.Woman, -2, 0.91, 1.04, 1.2, Clear),
        ["Bram"] = new(Lender.Woman, -10, 0.83, 0.88, 1.2, Clear),
        ["Dunn"] = new(Lender.Man, 0, 1.06, 1, 1, new(250, 5000, 1, -46)),
        ["Captain Fenn"] = new(Lender.Woman, -2, 0.97, 0.95, 0.9, new(280, 4800, 2, -42)),
        ["Hanne"] = new(Lender.Woman, 1, 1, 0.98, 1.15, Clear),
        ["Red Tail"] = new(Lender.Woman, -4, 0.95, 0.95, 0.7, new(320, 4600, 1, -42)),
        ["Admiral Tarn"] = new(Lender.Woman, -12, 0.8, 0.93, 0.7, new(300, 4600, 1.5, -42)),
        ["Commissioner Vane"] = new(Lender.Woman, 1, 1.03, 0.94, 0.3, new(320, 4800, 2, -46)),
    };

    /// <summary>Finds a speaker; null when the name has no voice.</summary>
    public static Speaker? Find(string name) => Known.GetValueOrDefault(name);
}

public enum Lender { Man, Woman }

/// <summary>A radio with a small microphone and a narrow band. A high Drive makes speech hard to understand.</summary>
/// <param name="Static">level of the noise in decibels; null for a voice in the cockpit, without a radio</param>
public sealed record Radio(double Low, double High, double Drive, double? Static);
