namespace Saltwing.Sounds;

/// <summary>Makes a sound of what somebody says.</summary>
public static class SpokenLine
{
    const double Loudness = -15;
    const double Push = 7;             // decibels into the microphone's limit: steady and close
    const double StaticLevel = -34;
    const double OpensAt = 0.05, ClosesAfter = 0.03;

    /// <param name="file">and line: where the words stand, for messages</param>
    public static Sound Of(string name, string speaker, string sentence, Lexicon lexicon, string file, int line)
    {
        var voice = Speaker.Find(speaker);
        string sounds = lexicon.Sounds(sentence);
        return new Sound(name, Loudness, () => Record(voice, sounds), file, line) { Group = SoundGroup.Voice, Recipe = $"{voice} {sounds}" };
    }

    static Clip Record(Speaker speaker, string sounds)
    {
        var speech = new Utterance(Lexicon.Read(sounds), speaker);
        var voice = Talker.Say(speech, speaker).High(90).Level(0);
        return Clip.Placed(speaker.OnRadio ? OverRadio(voice) : voice.Low(7500).Drive(3)).Halve();
    }

    /// <summary>A small microphone, a narrow band, a breath of static, and the key that is pressed and let go.</summary>
    static Layer OverRadio(Layer voice)
    {
        var heard = voice.High(330).Drive(Push).High(330).Low(3600).Low(3900, 0.9).Level(0).At(OpensAt);
        var rustle = Layer.Noise(heard.Seconds + ClosesAfter, 165).Band(1500, 0.5).High(400).Low(3300).Hit(0.01, 60).Level(StaticLevel);
        return Cockpit.Contact(161).Level(-9) + heard + rustle + Cockpit.Contact(164).Level(-11).At(heard.Seconds + ClosesAfter);
    }
}
