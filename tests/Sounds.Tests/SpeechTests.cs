/*
 * Tests how spoken lines get their file names and how voice recordings become sounds. The sound
 * tests take a real recording from the content folder through FirstOf, so they need that folder
 * above the test's own.
 */
namespace Saltwing.Sounds.Tests;

public sealed class SpeechTests
{
    /// <summary>A recording is found by its file name, so other words or another speaker must give another name.</summary>
    [Fact]
    public void ChangedWordsNeedARecordingOfTheirOwn()
    {
        string File(string speaker, string words) => new SpokenLine("line", speaker, words).File;
        // These 136 equal characters make two lines that differ only at the end, so a name cut
        // from the beginning would not tell them apart.
        string longLine = string.Concat(Enumerable.Repeat("over the sea and ", 8));
        // The closing mark does not count: both lines share one recording.
        Assert.Equal(File("Pim", "They're here!"), File("Pim", "They're here."));
        Assert.Equal(5, new[]
        {
            File("Pim", "One."), File("Pim", "Two."), File("Bram", "One."), File("Pim", longLine + "one"), File("Pim", longLine + "two"),
        }.Distinct().Count());
    }

    [Theory]
    [InlineData("Computer")]
    [InlineData("Control")]
    [InlineData("Admiral Tarn")]
    public void ARecordingKeepsItsLengthAndComesOutWithoutFaults(string speaker)
    {
        string file = FirstOf(speaker);
        Recording sound = new SpokenLine("line", speaker, "").Sound(Speaker.Find(speaker)!, System.IO.File.ReadAllBytes(file), "", 0).Record();
        Assert.Empty(sound.Measures.Faults);
        using var reader = new NVorbis.VorbisReader(file);
        // The result may be 0.01 seconds shorter than the recording or 0.3 longer.
        Assert.InRange(Packed.Seconds(sound.Bytes), reader.TotalTime.TotalSeconds - 0.01, reader.TotalTime.TotalSeconds + 0.3);
    }

    [Fact]
    public void ShortWordsStandLongEnoughToBeRead()
    {
        Recording sound = new SpokenLine("line", "Bram", "", least: 6).Sound(Speaker.Find("Bram")!, File.ReadAllBytes(FirstOf("Bram")), "", 0).Record();
        Assert.Empty(sound.Measures.Faults);
        Assert.InRange(Packed.Seconds(sound.Bytes), 6, 6.1);
    }

    static string FirstOf(string speaker)
    {
        // Climbs from the test's folder until one contains "content". "Admiral Tarn" is looked up
        // as "admiral-tarn". The files are sorted because GetFiles promises no order.
        string folder = AppContext.BaseDirectory;
        while (!Directory.Exists(Path.Combine(folder, "content"))) folder = Path.GetDirectoryName(folder)!;
        return Directory.GetFiles(Path.Combine(folder, "content", "speech", "voices", speaker.ToLowerInvariant().Replace(' ', '-'))).Order().First();
    }
}
