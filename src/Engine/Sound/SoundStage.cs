using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public SoundStage Sound { get; private set; } = null!;

    partial void OpenSound() => Sound = new SoundStage(this);

    partial void StepSound() => Sound.Step(Clock.RealDelta);
}

/// <summary>Everything that sounds in a world, and who listens. It keeps real time: a paused game still speaks.</summary>
public sealed class SoundStage
{
    /// <summary>What is left of music and effects during speech.</summary>
    const float UnderSpeech = 0.45f;

    /// <summary>Only tones up to so many hertz are left of them: speech lies above the rumble of engines and drums.</summary>
    const float Rumble = 180f;

    /// <summary>Room is made at once and given back slowly: between two lines the battle must not jump back.</summary>
    const float SecondsToMakeRoom = 0.08f, SecondsToReturn = 0.9f;

    /// <summary>What comes often is never quite the same: up to this share higher or lower.</summary>
    const float Stray = 0.04f;

    const int UsualSounds = 64;

    readonly List<Playing> playing = [];
    readonly Stack<Playing> over = new(Enumerable.Range(0, UsualSounds).Select(static _ => new Playing()));
    readonly float[] volumes = [.. Enum.GetValues<SoundGroup>().Select(static _ => 1f)];
    readonly HashSet<SoundGroup> silent = [];
    readonly Chance chance;
    float speech; // 0 without speech, 1 when all else has made room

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

    /// <summary>As loud as the player wants a group; it holds for what sounds already, too.</summary>
    public void SetVolume(SoundGroup group, float volume) => volumes[(int)group] = Smooth.Clamp01(volume);

    /// <summary>For a while, whatever its volume is.</summary>
    public void Silence(SoundGroup group, bool on)
    {
        if (on)
            silent.Add(group);
        else
            silent.Remove(group);
    }

    /// <summary>Speech could not be understood in a battle if all else went on as loud.</summary>
    internal float RoomFor(SoundGroup group) => group switch
    {
        _ when silent.Contains(group) => 0f,
        SoundGroup.Music or SoundGroup.Effect => Smooth.LerpUnclamped(1f, UnderSpeech, speech),
        _ => 1f,
    };

    /// <summary>A battle sounds as from outside a headset then, it does not fall silent. Tones above this many hertz make room.</summary>
    internal float BrightestFor(SoundGroup group) =>
        group is SoundGroup.Music or SoundGroup.Effect && speech > 0f ? Hearing.Everything * MathF.Pow(Rumble / Hearing.Everything, speech)
            : Hearing.Everything;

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
        bool often = clip.Takes.Length > 1;
        if (often)
            clip = clip.Takes[chance.Range(0, clip.Takes.Length)];
        Playing sound = over.TryPop(out Playing? known) ? known : new Playing();
        sound.Begin(clip, volume, source);
        if (often)
            sound.Pitch = 1f + Stray * (2f * chance.Value - 1f);
        playing.Add(sound);
        return sound;
    }

    internal void Step(float seconds)
    {
        for (int i = playing.Count - 1; i >= 0; i--)
        {
            Playing sound = playing[i];
            sound.Step(seconds);
            if (sound.Running)
                continue;
            playing.RemoveAt(i);
            sound.Rest();
            over.Push(sound);
        }
        bool spoken = playing.Exists(static p => p.Group == SoundGroup.Voice && !p.Paused);
        speech = Smooth.Clamp01(speech + (spoken ? seconds / SecondsToMakeRoom : -seconds / SecondsToReturn));
    }
}
