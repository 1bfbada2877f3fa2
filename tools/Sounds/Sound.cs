using System.Runtime.CompilerServices;

namespace Saltwing.Sounds;

public enum SoundGroup { Effect, Alarm, Interface, Voice, Music }

/// <summary>One sound that the game can play: what makes it and how loud it has to come out.</summary>
/// <param name="name">its file, without ending</param>
/// <param name="loudness">in LUFS: the mean of a loop or of speech, the loudest 0.4 seconds of any other sound</param>
public sealed class Sound(
    string name, double loudness, Func<Clip> make, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
{
    public string Name => name;
    public double Loudness => loudness;
    public SoundGroup Group { get; init; } = SoundGroup.Effect;
    public bool Loops { get; init; }

    /// <summary>Nearer than this the sound gets no louder; beyond, it halves with each doubling. 0: it has no place in the world.</summary>
    public double FullMetres { get; init; }

    /// <summary>How many files there are to choose from by chance: name, name-2, name-3. Only the first carries the number.</summary>
    public int Takes { get; init; } = 1;

    /// <summary>The pitch at which the game plays this sound. It then sounds as designed.</summary>
    public double PlayedAt { get; init; } = 1;

    /// <summary>How far it follows when the game changes its pitch; noise hardly should.</summary>
    public double PitchShare { get; init; } = 1;

    /// <summary>Seconds that it lasts, with silence at the end.</summary>
    public double Least { get; init; }

    /// <summary>What it is made from, besides code: changes whenever the recording would.</summary>
    public string Recipe { get; init; } = "";

    /// <summary>Where the sound is described, for messages about its faults.</summary>
    public (string File, int Line) Source => (file, line);

    /// <summary>One loud word must not make the others faint.</summary>
    internal double LoudnessOf(Clip clip) => Loops || Group == SoundGroup.Voice ? Sounds.Loudness.Whole(clip) : Sounds.Loudness.Loudest(clip);

    public Recording Record()
    {
        Clip raw = make();
        Clip clip = Loops ? Master.Loop(raw, loudness) : Master.Single(raw, loudness, LoudnessOf);
        return new Recording(Packed.Write(clip.Lasting(Least), PlayedAt), Measures.Of(clip, this));
    }
}

/// <param name="Bytes">the file</param>
public sealed record Recording(byte[] Bytes, Measures Measures);
