using System.Numerics;
using Saltwing.Engine;
using Saltwing.Sounds;

namespace Saltwing.Window.Tests;

public sealed class MixerTests : IDisposable
{
    const int Rate = 10_000;

    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath() });
    readonly Mixer mixer = new(Rate, clip => Recording.Read(Sound(clip.Name)));

    public void Dispose() => world.Dispose();

    /// <summary>A second of a constant level, or of a 100 Hz tone.</summary>
    static byte[] Sound(string name) => Packed.Write(
        [[.. Enumerable.Range(0, Rate).Select(i => (short)(name == "tone" ? 16384 * Math.Sin(i * 2 * Math.PI * 100 / Rate) : 16384))]], Rate);

    static SoundClip Clip(string name) => new() { Name = name, Seconds = 1f };

    /// <summary>Mixes some seconds of sound, after the recordings have been loaded.</summary>
    float[] Mix(float seconds)
    {
        mixer.Follow(world.Sound);
        mixer.Wait();
        mixer.Follow(world.Sound);
        var stereo = new float[(int)(seconds * Rate) * 2];
        mixer.Fill(stereo);
        return stereo;
    }

    static float LargestStep(float[] stereo)
    {
        float most = 0f;
        for (int i = 2; i < stereo.Length; i++)
            most = MathF.Max(most, MathF.Abs(stereo[i] - stereo[i - 2]));
        return most;
    }

    [Fact]
    public void ALoopGoesOnWithoutAClickAndASingleSoundEnds()
    {
        Playing tone = world.Sound.Play(Clip("tone"));
        tone.Loop = true;
        tone.Pitch = 1.37f;
        float[] loop = Mix(3f);
        Assert.InRange(LargestStep(loop), 0.01f, 0.05f);
        Assert.True(loop[^400..].Max() > 0.49f);
        tone.Stop();
        // a sound that is cut off fades quickly
        float[] end = Mix(0.1f);
        Assert.InRange(LargestStep(end), 0f, 0.05f);
        Assert.All(end[^200..], s => Assert.Equal(0f, s));

        world.Sound.Play(Clip("steady"));
        float[] single = Mix(1.5f);
        Assert.Equal(0.5f, single[0], 0.001f);
        Assert.Equal(0.5f, single[Rate * 2 - 10], 0.001f);
        Assert.Equal(0f, single[Rate * 2 + 10]);
    }

    /// <summary>The click of a button is shorter than a frame of the lobby, and most of it is in its first milliseconds.</summary>
    [Theory]
    [InlineData(1f / 30f)]
    [InlineData(0.1f)]
    public void AClickIsHeardFromItsStartHoweverLongAFrameIs(float frame)
    {
        world.Run(Press());
        world.Step(frame);
        mixer.Follow(world.Sound);
        // the recording is still being read in the next frame, because it is the first click
        world.Step(frame);
        Assert.Equal(0.5f, Mix(1f)[^10], 0.001f);

        IEnumerator<Wait> Press()
        {
            yield return Wait.Frame;
            world.Sound.Play(new SoundClip { Name = "steady", Seconds = 0.04f });
        }
    }

    /// <summary>When the lobby opens, pictures of planes and items are painted for seconds.</summary>
    [Fact]
    public async Task AClickDoesNotWaitUntilPicturesArePainted()
    {
        using var finished = new ManualResetEventSlim();
        Task[] pictures = [.. Enumerable.Range(0, 200).Select(_ => Task.Run(finished.Wait))];
        world.Sound.Play(Clip("steady"));
        mixer.Follow(world.Sound);
        bool heard = SpinWait.SpinUntil(IsHeard, TimeSpan.FromSeconds(2));
        finished.Set();
        await Task.WhenAll(pictures);
        Assert.True(heard);

        bool IsHeard()
        {
            var stereo = new float[2];
            mixer.Fill(stereo);
            return stereo[0] > 0f;
        }
    }

    /// <summary>The game can be slightly ahead of the output, and may reuse the place of a sound that is still audible.</summary>
    [Fact]
    public void ASoundPlaysOutThoughAnotherHasTakenItsPlace()
    {
        Playing first = world.Sound.Play(Clip("steady"));
        Mix(0.5f);
        for (int i = 0; i < 11; i++)
            world.Step(0.1f);
        // in the same frame
        Playing next = world.Sound.Play(Clip("tone"));
        Assert.Same(first, next);
        next.Stop();
        Assert.Equal(0.5f, Mix(0.1f)[^1], 0.001f);
    }

    [Fact]
    public void ManyAtOnceAreLoudButNeverTooLoud()
    {
        for (int i = 0; i < 6; i++)
            world.Sound.Play(Clip("steady"));
        Assert.All(Mix(0.1f), s => Assert.InRange(s, 0.95f, 1f));
    }

    [Fact]
    public void AirTakesHighTonesAway()
    {
        new SceneObject("ears").Add<SoundListener>();
        world.Sound.Play(new SoundClip { Name = "tone", Seconds = 1f, FullMetres = 50_000f }, 1f, new Vector3(0, 0, 40_000));
        // at 40 km the filter only passes 58 Hz, so about half of a 100 Hz tone remains
        Assert.InRange(Mix(0.5f)[^400..].Max(), 0.2f, 0.3f);
    }

    /// <summary>Noise is the hardest sound to predict. Even there, the error after unpacking must be 30 dB below the sound.</summary>
    [Fact]
    public void PackingKeepsASoundsLengthRateAndShape()
    {
        var random = new Random(1);
        double level = 0;
        short[][] two = [.. Enumerable.Range(0, 2).Select(_ => Enumerable.Range(0, 12_345).Select(i =>
            (short)(12_000 * Math.Sin(i * 0.05) + (level = 0.9 * level + random.Next(-2000, 2000)))).ToArray())];
        Recording read = Recording.Read(Packed.Write(two, 27_563));
        Assert.Equal((2, 12_345, 27_563), (read.Channels, read.Length, read.Rate));
        double off = Enumerable.Range(0, 2 * read.Length).Average(i => Math.Pow(read.Samples[i] - two[i % 2][i / 2], 2));
        double loud = two.Average(static channel => channel.Average(static s => (double)s * s));
        Assert.InRange(10 * Math.Log10(loud / off), 30, 90);
    }

    [Theory]
    [InlineData("")]
    [InlineData("RIFF....WAVEfmt ")]
    [InlineData("qoaf\0\0\x10\0abc")]
    public void ABrokenFileIsRefused(string text) =>
        Assert.Throws<InvalidDataException>(() => Recording.Read(System.Text.Encoding.Latin1.GetBytes(text)));
}
