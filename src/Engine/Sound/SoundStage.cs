using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public SoundStage Sound { get; private set; } = null!;

    partial void OpenSound() => Sound = new SoundStage(this);

    partial void StepSound() => Sound.Step(Clock.RealDelta);
}

/// <summary>All sounds of a world, and the listener. It runs in real time, so speech continues while the game is paused.</summary>
public sealed class SoundStage
{
    /// <summary>Volume of music and effects during speech.</summary>
    const float UnderSpeech = 0.45f;

    /// <summary>Highest frequency of music and effects during speech, in hertz. Speech lies above it.</summary>
    const float Rumble = 180f;

    /// <summary>Music and effects get quieter at once and louder slowly, so that the battle does not swell up between two lines.</summary>
    const float SecondsToMakeRoom = 0.08f, SecondsToReturn = 0.9f;

    /// <summary>Greatest random change of pitch for sounds with several recordings, so that repetitions do not sound the same.</summary>
    const float Stray = 0.04f;

    const int UsualSounds = 64;

    readonly List<Playing> playing = [];
    readonly Stack<Playing> over = new(Enumerable.Range(0, UsualSounds).Select(static _ => new Playing()));
    readonly float[] volumes = [.. Enum.GetValues<SoundGroup>().Select(static _ => 1f)];
    readonly HashSet<SoundGroup> silent = [];
    readonly Chance chance;
    float speech; // 0 without speech, 1 when music and effects are fully lowered

    internal SoundStage(World world)
    {
        Library = new SoundLibrary(world.Assets);
        chance = new Chance(world.Options.Seed);
    }

    public SoundLibrary Library { get; }

    /// <summary>The player's ears. Without a listener, only sounds without a position are heard.</summary>
    public SoundListener? Listener { get; internal set; }

    public IReadOnlyList<Playing> Playing => playing;

    public float GetVolume(SoundGroup group) => volumes[(int)group];

    /// <summary>Sets the volume of a group, also for sounds that are already playing.</summary>
    public void SetVolume(SoundGroup group, float volume) => volumes[(int)group] = Smooth.Clamp01(volume);

    /// <summary>Mutes a group without changing its volume.</summary>
    public void Silence(SoundGroup group, bool on)
    {
        if (on)
            silent.Add(group);
        else
            silent.Remove(group);
    }

    /// <summary>Volume factor of a group: music and effects get quieter during speech, so that it can be understood.</summary>
    internal float RoomFor(SoundGroup group) => group switch
    {
        _ when silent.Contains(group) => 0f,
        SoundGroup.Music or SoundGroup.Effect => Smooth.LerpUnclamped(1f, UnderSpeech, speech),
        _ => 1f,
    };

    /// <summary>Highest frequency of a group in hertz. During speech, music and effects sound muffled, as if heard through a headset.</summary>
    internal float BrightestFor(SoundGroup group) =>
        group is SoundGroup.Music or SoundGroup.Effect && speech > 0f ? Hearing.Everything * MathF.Pow(Rumble / Hearing.Everything, speech)
            : Hearing.Everything;

    /// <summary>Plays a sound once, at a position in the world or without one.</summary>
    public Playing Play(SoundClip clip, float volume = 1f, Vector3? place = null)
    {
        Playing sound = Start(clip, volume, null);
        sound.Place = place;
        return sound;
    }

    internal Playing Start(SoundClip clip, float volume, SoundSource? source)
    {
        // sounds with several recordings come often; another recording and pitch hide the repetition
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
        bool spoken = GetVolume(SoundGroup.Voice) > 0f && playing.Exists(static p => p.Group == SoundGroup.Voice && !p.Paused);
        speech = Smooth.Clamp01(speech + (spoken ? seconds / SecondsToMakeRoom : -seconds / SecondsToReturn));
    }
}
