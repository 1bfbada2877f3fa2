using System.Runtime.CompilerServices;

namespace Saltwing.Sounds;

public enum SoundGroup { Effect, Alarm, Interface, Voice, Music }

/// <summary>A sound of the game: how it is made, and how loud it must be.</summary>
/// <param name="name">name of the file, without extension</param>
/// <param name="loudness">in LUFS: the mean of a loop or of speech, the loudest 0.4 seconds of any other sound</param>
public sealed class Sound(
    string name, double loudness, Func<Clip> make, [CallerFilePath] string file = "", [CallerLineNumber] int line = 0)
{
    public string Name => name;
    public double Loudness => loudness;
    public SoundGroup Group { get; init; } = SoundGroup.Effect;
    public bool Loops { get; init; }

    /// <summary>
    /// Distance in metres up to which the sound has its full volume; beyond it, the volume halves with each doubling. 0 for a sound without a place in the
    /// world.
    /// </summary>
    public double FullMetres { get; init; }

    /// <summary>Number of files from which the game chooses at random: name, name-2, name-3. Only the first one has this number.</summary>
    public int Takes { get; init; } = 1;

    /// <summary>The pitch at which the game plays this sound. The file is written so that it then sounds as designed.</summary>
    public double PlayedAt { get; init; } = 1;

    /// <summary>How much the sound follows when the game changes its pitch, as a share. Noise should hardly follow.</summary>
    public double PitchShare { get; init; } = 1;

    /// <summary>Shortest length in seconds. Silence is added at the end.</summary>
    public double Least { get; init; }

    /// <summary>Everything besides code that the sound is made from. It must change whenever the recording would change.</summary>
    public string Recipe { get; init; } = "";

    /// <summary>Place of the sound's definition, for error messages.</summary>
    public (string File, int Line) Source => (file, line);

    /// <summary>
    /// Loudness by the measure for this kind of sound. For speech it is the average, so that one loud word does not make the others too quiet.
    /// </summary>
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
