namespace Saltwing.Engine;

/// <summary>Kinds of sounds with a volume each. Alarms are sounds of the world like effects, but are not lowered during speech.</summary>
public enum SoundGroup : byte { Effect, Alarm, Interface, Voice, Music }

/// <summary>A recorded sound. The recordings are balanced against each other at volume 1.</summary>
public sealed class SoundClip
{
    internal SoundClip[] Takes = [];

    public required string Name { get; init; }

    public required float Seconds { get; init; }

    public SoundGroup Group { get; init; }

    /// <summary>Distance in metres below which the sound gets no louder. 0 for sounds that have no position.</summary>
    public float FullMetres { get; init; }

    /// <summary>Strength of pitch changes: 1 follows them fully, 0.5 by the square root.</summary>
    public float PitchShare { get; init; } = 1f;

    /// <summary>Path of the recording among the assets.</summary>
    public string Path => SoundLibrary.Folder + Name + ".qoa";

    public override string ToString() => Name;
}
