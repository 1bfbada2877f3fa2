using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Plays the sounds of a world. Without a sound device the game runs silently.</summary>
public sealed unsafe class Loudspeaker : IDisposable
{
    const int Rate = 44_100;

    /// <summary>Mixer for the audio callback, which Raylib calls without any context.</summary>
    static Mixer? mixing;

    readonly World world;
    readonly Mixer mixer;
    readonly AudioStream stream;
    readonly bool ready;

    public Loudspeaker(World world)
    {
        this.world = world;
        mixer = new Mixer(Rate, Load);
        if (MayHaveDevice())
            Raylib.InitAudioDevice();
        if (!Raylib.IsAudioDeviceReady())
        {
            Log.Info("there is no sound device: the game is silent");
            return;
        }
        ready = true;
        mixing = mixer;
        stream = Raylib.LoadAudioStream(Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
    }

    /// <summary>Passes the current sounds to the mixer. Called once per frame, after the step of the world.</summary>
    public void Update()
    {
        if (ready)
            mixer.Follow(world.Sound);
    }

    public void Dispose()
    {
        if (!ready)
            return;
        Raylib.StopAudioStream(stream);
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
        mixing = null;
    }

    /// <summary>Whether there may be a sound device. On Linux, opening a missing one fills the log with error messages of the system libraries.</summary>
    static bool MayHaveDevice()
    {
        if (!OperatingSystem.IsLinux() || Environment.GetEnvironmentVariable("PULSE_SERVER") is { Length: > 0 })
            return true;
        string sockets = Environment.GetEnvironmentVariable("XDG_RUNTIME_DIR") ?? "/run/user";
        return File.Exists(Path.Combine(sockets, "pulse", "native"))
            || Directory.Exists("/dev/snd") && Directory.EnumerateFiles("/dev/snd", "pcm*p").Any();
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static void Fill(void* buffer, uint frames)
    {
        var stereo = new Span<float>(buffer, checked((int)frames * 2));
        try
        {
            mixing?.Fill(stereo);
        }
        catch (Exception e)
        {
            // no exception may leave a callback from native code
            stereo.Clear();
            Log.ErrorOnce($"mixing failed: {e}");
        }
    }

    Recording? Load(SoundClip clip)
    {
        try
        {
            return world.Assets.Read(clip.Path) is { } bytes ? Recording.Read(bytes) : null;
        }
        catch (InvalidDataException e)
        {
            Log.Error($"{clip.Path}: {e.Message}");
            return null;
        }
    }
}
