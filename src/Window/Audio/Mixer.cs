using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Mixes the sounds of a world into samples. The game thread reports the current sounds, the audio thread fetches the samples.</summary>
public sealed class Mixer(int rate, Func<SoundClip, Recording?> load)
{
    /// <summary>Level up to which the volume is unchanged. Higher levels, as from several explosions at once, are compressed instead of clipped.</summary>
    const float Knee = 0.8f;

    readonly Lock gate = new();
    readonly Dictionary<int, MixerTrack> tracks = [];
    readonly List<int> done = [];
    readonly Dictionary<string, Task<Recording?>> recordings = [];

    /// <summary>Updates the mix to the sounds that play now. Recordings are loaded in the background, and their sounds start when they are ready.</summary>
    public void Follow(SoundStage stage)
    {
        lock (gate)
        {
            foreach (MixerTrack track in tracks.Values)
                track.Seen = false;
            for (int i = 0; i < stage.Playing.Count; i++)
            {
                if (stage.Playing[i].Running)
                    Follow(stage.Playing[i], stage);
            }
            foreach (var (id, track) in tracks)
            {
                if (track.Seen || track.Sound is not { } sound)
                    continue;
                // a sound that ended by itself may be slightly behind the game, so it plays to its end
                track.Loop = false;
                track.CutOff = sound.Stopped && sound.Id == id;
                track.Sound = null;
            }
        }
    }

    /// <summary>Waits for all requested recordings, for tests.</summary>
    public void Wait() => Task.WaitAll(recordings.Values);

    /// <summary>Fills a buffer with samples, left and right alternating.</summary>
    public void Fill(Span<float> stereo)
    {
        stereo.Clear();
        lock (gate)
        {
            foreach (var (id, track) in tracks)
            {
                track.MixInto(stereo, rate);
                if (track.Over && !track.Seen)
                    done.Add(id);
            }
            foreach (int id in done)
                tracks.Remove(id);
            done.Clear();
        }
        for (int i = 0; i < stereo.Length; i++)
        {
            float loud = MathF.Abs(stereo[i]);
            if (loud > Knee)
                stereo[i] = MathF.CopySign(Knee + (1f - Knee) * MathF.Tanh((loud - Knee) / (1f - Knee)), stereo[i]);
        }
    }

    void Follow(Playing sound, SoundStage stage)
    {
        if (!tracks.TryGetValue(sound.Id, out MixerTrack? track))
        {
            if (!recordings.TryGetValue(sound.Clip.Name, out Task<Recording?>? reading))
            {
                SoundClip clip = sound.Clip;
                // on a thread of its own, because all others may be painting pictures for seconds
                recordings[clip.Name] = reading =
                    Task.Factory.StartNew(() => load(clip), CancellationToken.None, TaskCreationOptions.LongRunning, TaskScheduler.Default);
            }
            tracks[sound.Id] = track = new MixerTrack(sound, reading);
        }
        track.Seen = true;
        track.Heard = Hearing.Of(sound, stage);
        track.Pitch = sound.PitchNow;
        track.Loop = sound.Loop;
        track.Paused = sound.Paused;
    }
}
