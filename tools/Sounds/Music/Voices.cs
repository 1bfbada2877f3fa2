/*
 * Names the instruments that scores can ask for and defines the note they receive. Each entry of
 * All is a method that takes a note and a Stage and adds its sound there: a Saws instance with its
 * own settings, or a static method of Struck or Drums. Sides turns a pan position into two gains,
 * which the instruments apply themselves.
 */
namespace Saltwing.Sounds;

/// <summary>A note as an instrument gets it. Start is in samples; Pan goes from -1 (left) to 1.</summary>
readonly record struct Played(int Start, double Seconds, double Hertz, double Force, double Pan, int Seed);

static class Voices
{
    /// <summary>
    /// The keys are the voice words of `track` lines, and upper and lower case count. Each Saws is
    /// created once and shared by all notes of that voice.
    /// </summary>
    public static readonly Dictionary<string, Action<Played, Stage>> All = new()
    {
        ["Pad"] = new Saws(6, 11, 0.9,
            Attack: 0.7, Decay: 1, Sustain: 1, Release: 0.5, Dull: 200, Bright: 2400, Opens: 1.2).Play,
        ["Strings"] = new Saws(6, 9, 0.8,
            Attack: 0.16, Decay: 1, Sustain: 0.9, Release: 0.16, Dull: 500, Bright: 5200, Opens: 0.25, VibratoCents: 9, Breath: 0.05).Play,
        ["Bows"] = new Saws(5, 8, 0.7,
            Attack: 0.008, Decay: 0.09, Sustain: 0.25, Release: 0.04, Dull: 250, Bright: 4200, Closes: 0.16, Breath: 0.12).Play,
        ["Horns"] = new Saws(3, 3.5, 0.4,
            Attack: 0.045, Decay: 0.5, Sustain: 0.8, Release: 0.07, Dull: 120, Bright: 2600, Opens: 0.07, Closes: 5, VibratoCents: 5, ScoopCents: 35).Play,
        ["Lead"] = new Saws(5, 13, 0.6,
            Attack: 0.012, Decay: 0.4, Sustain: 0.75, Release: 0.09, Dull: 300, Bright: 5200, Closes: 1.6, VibratoCents: 8, ScoopCents: 20).Play,
        ["Pluck"] = new Saws(3, 8, 0.5,
            Attack: 0.002, Decay: 0.2, Sustain: 0, Release: 0.12, Dull: 60, Bright: 4200, Opens: 0.001, Closes: 0.07, Resonance: 1.3).Play,
        ["Bass"] = new Saws(3, 7, 0.25,
            Attack: 0.004, Decay: 0.18, Sustain: 0.55, Release: 0.03, Dull: 90, Bright: 1700, Opens: 0.001, Closes: 0.12, Resonance: 1.1, Sub: 1.1).Play,
        ["Deep"] = new Saws(2, 4, 0,
            Attack: 0.03, Decay: 1.2, Sustain: 0.75, Release: 0.1, Dull: 40, Bright: 260, Sub: 1.2).Play,
        ["Piano"] = Struck.Piano,
        ["Glass"] = Struck.Glass,
        ["Kick"] = Drums.Kick,
        ["Snare"] = Drums.Snare,
        ["Rim"] = Drums.Rim,
        ["Hat"] = Drums.Hat,
        ["Shaker"] = Drums.Shaker,
        ["Taiko"] = Drums.Taiko,
        ["Crash"] = Drums.Crash,
        ["Boom"] = Drums.Boom,
        ["Riser"] = Drums.Riser,
    };

    /// <summary>Gains of both speakers, which give the same power at every position.</summary>
    public static (double Left, double Right) Sides(double pan)
    {
        // Maps -1 to 1 onto a quarter circle: the centre gives gains of 1 and 1, the far left 1.41
        // and 0. The clamp is needed because instruments add their own width to the pan and can
        // pass 1.
        double angle = (Math.Clamp(pan, -1, 1) + 1) * Math.PI / 4;
        return (Math.Cos(angle) * Math.Sqrt(2), Math.Sin(angle) * Math.Sqrt(2));
    }
}
