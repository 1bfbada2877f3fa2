namespace Saltwing.Sounds.Tests;

public class SpeechTests
{
    static readonly Lexicon Lexicon = new(["sea S IY1", "pilot P AY1 L AX0 T"]);

    [Theory]
    [InlineData("Pilot, sea!", "P AY1 L AX0 T | , | S IY1 | ,")]
    [InlineData("flight", "F L AY1 T")]
    [InlineData("nation", "N EY1 SH AX0 N")]
    [InlineData("torches", "T AO1 R CH IH0 Z")]
    public void Words_are_said_as_listed_or_else_as_spelt(string sentence, string sounds) => Assert.Equal(sounds, Lexicon.Sounds(sentence));

    /// <summary>What tells "ee" from "ah" is where the mouth rings: 2200 or 1200 hertz.</summary>
    [Theory]
    [InlineData("IY1", 2200, 1200)]
    [InlineData("AA1", 1200, 2200)]
    public void A_vowel_rings_where_it_should(string vowel, double strong, double weak)
    {
        var speaker = new Speaker(110, 1, 0.5, 0);
        var sound = Talker.Say(new Utterance(Lexicon.Read(vowel), speaker), speaker);
        Assert.True(Power(sound, strong) > 4 * Power(sound, weak));
    }

    static double Power(Layer sound, double hertz) => sound.Band(hertz, 6).Samples.Sum(x => (double)x * x);

    [Theory]
    [InlineData("Computer")]
    [InlineData("Control")]
    [InlineData("Somebody new")]
    public void Everybody_can_be_heard_and_sounds_the_same_each_time(string speaker)
    {
        var line = SpokenLine.Of("test", speaker, "Pilot, this is the sea.", Lexicon, "", 0);
        var recording = line.Record();
        Assert.Empty(recording.Measures.Faults);
        Assert.Equal(recording.Wave, line.Record().Wave);
    }
}
