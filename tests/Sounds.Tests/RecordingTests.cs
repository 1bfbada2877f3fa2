namespace Saltwing.Sounds.Tests;

public sealed class RecordingTests
{
    static Sound Find(string name) => SoundLibrary.All.Single(sound => sound.Name == name);

    /// <summary>Tests a noise, a loop, and a phrase whose tracks are played in parallel.</summary>
    [Theory]
    [InlineData("explosion-near")]
    [InlineData("cannon-loop")]
    [InlineData("streak-5")]
    public void TheSameSoundComesOutEachTimeAndWithoutFaults(string name)
    {
        Recording first = Find(name).Record();
        Assert.Empty(first.Measures.Faults);
        Assert.Equal(first.Bytes, Find(name).Record().Bytes);
    }

    [Fact]
    public void TakesOfASoundFollowEachOtherByNameAndDiffer()
    {
        foreach (Sound? sound in SoundLibrary.All.Where(sound => sound.Takes > 1))
            for (int take = 2; take <= sound.Takes; take++)
                Assert.Equal(sound.Loudness, Find($"{sound.Name}-{take}").Loudness);
        Assert.NotEqual(Find("hit-stone").Record().Bytes, Find("hit-stone-2").Record().Bytes);
    }

    /// <summary>The game plays the burst at pitch 1.6; 48 shots at 25 a second must then last 1.92 seconds.</summary>
    [Fact]
    public void ASoundMadeForAnotherPitchLastsRightAtThatPitch() =>
        Assert.Equal(1.92, Packed.Seconds(Find("cannon-loop").Record().Bytes) / 1.6, 3);
}
