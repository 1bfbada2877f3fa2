using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Everything that sounds in a world, and who listens. It keeps real time: a paused game still speaks.</summary>
public sealed class SoundStage
{
    readonly List<Playing> playing = [];
    readonly float[] volumes = [1f, 1f, 1f, 1f];
    readonly Chance chance;

    internal SoundStage(World world)
    {
        Library = new SoundLibrary(world.Assets);
        chance = new Chance(world.Options.Seed);
    }

    public SoundLibrary Library { get; }

    /// <summary>The ears. Without any, only what has no place in the world is heard.</summary>
    public SoundListener? Listener { get; internal set; }

    public IReadOnlyList<Playing> Playing => playing;

    public float GetVolume(SoundGroup group) => volumes[(int)group];

    public void SetVolume(SoundGroup group, float volume) => volumes[(int)group] = Smooth.Clamp01(volume);

    /// <summary>Plays a sound once, everywhere or at a place in the world.</summary>
    public Playing Play(SoundClip clip, float volume = 1f, Vector3? place = null)
    {
        Playing sound = Start(clip, volume, null);
        sound.Place = place;
        return sound;
    }

    /// <summary>A sound that still plays, by its id.</summary>
    public Playing? Find(int id) => playing.Find(p => p.Id == id && p.Running);

    internal Playing Start(SoundClip clip, float volume, SoundSource? source)
    {
        // the ear must not notice that a sound comes back
        if (clip.Takes.Length > 1)
            clip = clip.Takes[chance.Range(0, clip.Takes.Length)];
        var sound = new Playing(clip, volume, source);
        playing.Add(sound);
        return sound;
    }

    internal void Step(float seconds)
    {
        for (int i = 0; i < playing.Count; i++)
            playing[i].Step(seconds);
        playing.RemoveAll(static p => !p.Running);
    }
}
