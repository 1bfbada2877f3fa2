/*
 * Checks the sound logic without playing anything: which sounds run, how long, and how loud and
 * bright they reach the ears. The constructor writes a small sound list, but no recordings, and
 * only then creates the world on that folder. Tests start sounds through world.Sound or a
 * SoundSource, advance time with Steps, and read the mix with Hearing.Of. That result depends on
 * the other sounds playing, the group volumes and the listener, so the order of calls matters.
 */
using System.Numerics;

namespace Saltwing.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly string folder = Directory.CreateTempSubdirectory("saltwing-sounds").FullName;
    readonly World world;

    public SoundTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "sounds"));
        // The lengths used throughout the tests come from here. A clip with two takes has its
        // second one listed under the name with "-2".
        File.WriteAllText(Path.Combine(folder, "sounds", "sounds.json"), """
            {
              "briefing": { "group": "voice", "seconds": 2.5, "takes": 1, "fullMetres": 0 },
              "alarm": { "group": "alarm", "seconds": 4, "takes": 1, "fullMetres": 0 },
              "roar": { "group": "effect", "seconds": 4, "takes": 1, "fullMetres": 0, "pitchShare": 0.5 },
              "blast": { "group": "effect", "seconds": 1, "takes": 2, "fullMetres": 250 },
              "blast-2": { "group": "effect", "seconds": 1, "takes": 1, "fullMetres": 250 }
            }
            """);
        File.WriteAllText(Path.Combine(folder, "catalogue.txt"), "sounds/sounds.json\t1\tv1\n");
        world = new World(new WorldOptions { AssetFolder = folder });
    }

    public void Dispose()
    {
        // The world goes first, as it was given the folder that is deleted next.
        world.Dispose();
        Directory.Delete(folder, true);
    }

    /// <summary>
    /// Find may return null. A misspelled name then shows up where the clip is used.
    /// </summary>
    SoundClip Clip(string name) => world.Sound.Library.Find(name)!;

    void Steps(int count)
    {
        for (int i = 0; i < count; i++)
            world.Step(0.1f);
    }

    [Fact]
    public void SpeechIsUnderstoodAndAlarmsStayAlarms()
    {
        Playing roar = world.Sound.Play(Clip("roar")), alarm = world.Sound.Play(Clip("alarm"));
        (float, float) Loud() => (Hearing.Of(roar, world.Sound).Left, Hearing.Of(alarm, world.Sound).Left);
        // Steps let the mix settle, as loudness changes over time and not at the call of Play.
        Steps(1);
        Assert.Equal((1f, 1f), Loud());
        world.Sound.Play(Clip("briefing"));
        Steps(3);
        // low tones stay, but the frequencies of speech are lowered
        Assert.True(Loud() is (< 0.5f, 1f) && Hearing.Of(roar, world.Sound).Brightest < 300f, $"{Loud()}");
        // By now 3.9 s have passed since the briefing began. It lasts 2.5 s, so the roar has had
        // time to come back.
        Steps(36);
        Assert.Equal((1f, 1f), Loud());
    }

    [Fact]
    public void ALineEndsAfterItsLengthThoughNobodyHearsItAndTheGameIsPaused()
    {
        SoundSource voice = new SceneObject("voice").Add(new SoundSource { Clip = Clip("briefing") });
        voice.Play();
        world.Clock.Scale = Clock.Paused;
        // Sound time ignores the game's pause: 2.0 of 2.5 s are played.
        Steps(20);
        Assert.True(voice.IsPlaying);
        voice.Pause();
        // A paused voice does not use up its length, so 0.5 s remain after Resume. Four steps
        // reach 2.4 s and two more go past the end.
        Steps(20);
        Assert.False(voice.IsPlaying);
        voice.Resume();
        Steps(4);
        Assert.True(voice.IsPlaying);
        Steps(2);
        Assert.False(voice.IsPlaying);

        // when looping is switched off, the clip plays to its end
        voice.Loop = true;
        voice.Play();
        Steps(40);
        // 4.0 s into a loop of 2.5 s leaves 1.5 s in the second round.
        Assert.Equal(1.5f, Assert.Single(world.Sound.Playing).Elapsed, 0.05f);
        // From 1.5 s, eight steps reach 2.3 s and four more pass 2.5 s.
        voice.Loop = false;
        Steps(8);
        Assert.True(voice.IsPlaying);
        Steps(4);
        Assert.False(voice.IsPlaying);
        Assert.Empty(world.Sound.Playing);
    }

    [Fact]
    public void StoppingASourceCutsAllItsSoundsAndNoOthers()
    {
        SoundSource source = new SceneObject("source").Add<SoundSource>();
        for (int i = 0; i < 12; i++)
            source.PlayOnce(Clip("blast"), 0.5f);
        // Twelve plays bring up both takes, so Stop has to find sounds whose clip is not the one
        // that was asked for.
        Assert.Equal(["blast", "blast-2"], world.Sound.Playing.Select(p => p.Clip.Name).Distinct().Order());
        // Started without a source, so Stop must leave it alone. Find also accepts the path of a
        // recording.
        Playing click = world.Sound.Play(Clip("sounds/briefing.wav"));
        source.Stop();
        Steps(1);
        Assert.Equal([click], world.Sound.Playing);
    }

    [Fact]
    public void DistanceMakesSoundsQuietAndDullAndTheSideIsHeard()
    {
        var ears = new SceneObject("ears") { EulerAngles = new Vector3(0, 90, 0) };
        ears.Add<SoundListener>();
        Hearing At(Vector3 place) => Hearing.Of(world.Sound.Play(Clip("blast"), 1f, place), world.Sound);

        // the player looks along x, so z is on the left
        Hearing ahead = At(new Vector3(200, 0, 0)), left = At(new Vector3(0, 0, 1000));
        // 200 metres is within the 250 of fullMetres, so nothing is lost yet.
        Assert.Equal(1f, ahead.Left, 0.001f);
        Assert.Equal(1f, ahead.Right, 0.001f);
        // some of the sound always reaches the far ear
        Assert.Equal(1f / 3f, left.Right / left.Left, 0.001f);
        // Beyond that, loudness falls with distance: 250 / 1000 = 0.25. It is measured over both
        // ears together, about 0.335 left and 0.112 right, so turning the head does not change the
        // total.
        Assert.Equal(0.25f, MathF.Sqrt((left.Left * left.Left + left.Right * left.Right) / 2f), 0.001f);
        // Even the near blast has lost some of its high tones, although it is at full loudness.
        Assert.True(left.Brightest < ahead.Brightest && ahead.Brightest < Hearing.Everything);
        world.Sound.SetVolume(SoundGroup.Effect, 0f);
        Assert.Equal(0f, At(Vector3.Zero).Left);

        SoundSource far = new SceneObject("far") { Position = new Vector3(999, 0, 0) }
            .Add(new SoundSource { Clip = Clip("briefing"), Spatial = 1f, MaxDistance = 1000f });
        far.Play();
        // The source's own MaxDistance brings the sound down to nothing at 1000 metres, and 999 is
        // just short of it. The newest sound is last in the list.
        Assert.InRange(Hearing.Of(world.Sound.Playing[^1], world.Sound).Left, 0f, 0.001f);
    }

    [Fact]
    public void OtherSoundsMakeRoomForAVoice()
    {
        Playing blast = world.Sound.Play(Clip("blast"));
        // The blast lasts only one second and would be over before the briefing is.
        blast.Loop = true;
        float Loud() => Hearing.Of(blast, world.Sound).Left;
        Steps(3);
        Assert.Equal(1f, Loud());
        Playing line = world.Sound.Play(Clip("briefing"));
        Steps(5);
        // Room is made by lowering, not by silencing, so the blast stays above 0.1.
        Assert.InRange(Loud(), 0.1f, 0.5f);
        Assert.Equal(1f, Hearing.Of(line, world.Sound).Left);
        Steps(30);
        Assert.Equal(1f, Loud());
    }

    /// <summary>A player who has turned the voices off would wonder why the music gets dull.</summary>
    [Fact]
    public void NothingMakesRoomForAVoiceThatIsTurnedOff()
    {
        Playing roar = world.Sound.Play(Clip("roar"));
        world.Sound.SetVolume(SoundGroup.Voice, 0f);
        world.Sound.Play(Clip("briefing"));
        Steps(5);
        // Compares all three values exactly: neither loudness nor high tones may give way to a
        // voice at volume 0.
        Assert.Equal(new Hearing(1f, 1f, Hearing.Everything), Hearing.Of(roar, world.Sound));
    }

    /// <summary>At four times the pitch, the roar plays twice as fast, and the blast four times as fast.</summary>
    [Theory]
    [InlineData("roar", 2f)]
    [InlineData("blast", 4f)]
    public void EachRecordingFollowsThePitchInItsOwnMeasure(string name, float seconds)
    {
        Playing sound = world.Sound.Play(Clip(name));
        (sound.Pitch, sound.Loop) = (4f, true);
        world.Step(0.1f);
        // Elapsed counts seconds of the recording, not of the clock: in 0.1 s the roar moves on by
        // 0.2 and the blast by 0.4. The roar's pitchShare of 0.5 makes the difference, and the
        // blast has none listed and follows the pitch in full.
        Assert.Equal(seconds * 0.1f, sound.Elapsed, 0.01f);
    }
}
