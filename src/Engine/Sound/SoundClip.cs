namespace Saltwing.Engine;

/// <summary>Alarms belong to the world as effects do, but make no room for speech.</summary>
public enum SoundGroup : byte { Effect, Alarm, Interface, Voice, Music }

/// <summary>A recorded sound. The balance between sounds lies in the recordings: all are meant for volume 1.</summary>
public sealed class SoundClip
{
    internal SoundClip[] Takes = [];

    public required string Name { get; init; }

    public required float Seconds { get; init; }

    public SoundGroup Group { get; init; }

    /// <summary>Nearer than this it gets no louder. 0: it was not made for a place in the world.</summary>
    public float FullMetres { get; init; }

    /// <summary>How far it follows a change of pitch: 1 wholly, 0.5 by the root of it.</summary>
    public float PitchShare { get; init; } = 1f;

    /// <summary>Where its recording lies among the assets.</summary>
    public string Path => SoundLibrary.Folder + Name + ".qoa";

    public override string ToString() => Name;
}
