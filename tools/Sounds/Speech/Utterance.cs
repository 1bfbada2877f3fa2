namespace Saltwing.Sounds;

/// <summary>A stretch of speech with one aim. Stops have several: closed, burst, and the breath after it.</summary>
/// <param name="Voice">strength of the vocal cords, 0 to 1</param>
/// <param name="Breath">air through the open cords</param>
/// <param name="Noise">strength of the phone's own hiss</param>
readonly record struct Stretch(Phone Phone, double Start, double Seconds, Formants From, Formants To, double Voice, double Breath, double Noise)
{
    public double End => Start + Seconds;
}

/// <summary>Plans a sentence: how long each sound takes, where the mouth stands at each moment, how the melody runs.</summary>
sealed class Utterance
{
    readonly List<Stretch> stretches = [];
    readonly List<(double At, double Height)> accents = [];

    public IReadOnlyList<Stretch> Stretches => stretches;
    public double Seconds => stretches[^1].End;

    /// <param name="phones">with the stress that follows a vowel: 1 main, 2 side, 0 none</param>
    public Utterance(IReadOnlyList<(Phone Phone, int Stress, bool WordEnd)> phones, Speaker speaker)
    {
        for (int i = 0; i < phones.Count; i++)
        {
            var (phone, stress, _) = phones[i];
            double seconds = Length(phones, i) / speaker.Pace;
            var before = i > 0 ? phones[i - 1].Phone : Phones.Pause;
            var after = i + 1 < phones.Count ? phones[i + 1].Phone : Phones.Pause;
            if (phone.IsVowel && stress == 1) accents.Add((Now + seconds * 0.4, 1));
            switch (phone.Manner)
            {
                case Manner.Vowel:
                    Add(phone, seconds, stress == 0 ? 0.72 : 1);
                    break;
                case Manner.Glide:
                    Add(phone, seconds, 0.68);
                    break;
                case Manner.Nasal:
                    Add(phone, seconds, 0.5);
                    break;
                case Manner.Fricative:
                    Add(phone, seconds, phone.Voiced ? 0.42 : 0, noise: 1);
                    break;
                case Manner.Breath:
                    stretches.Add(new(phone, Now, seconds, after.From, after.From, 0, 0.75, 0));
                    break;
                case Manner.Pause:
                    Add(phone, seconds, 0);
                    break;
                default:
                    AddStop(phone, seconds, before, after, after.IsVowel && phones[i + 1].Stress > 0);
                    break;
            }
        }
    }

    double Now => stretches.Count == 0 ? 0 : stretches[^1].End;

    void Add(Phone phone, double seconds, double voice, double breath = 0, double noise = 0) =>
        stretches.Add(new(phone, Now, seconds, phone.From, phone.End, voice, breath, noise));

    void AddStop(Phone phone, double seconds, Phone before, Phone after, bool strong)
    {
        const double Burst = 0.009;
        // A voiced stop hums through closed lips.
        double closed = phone.Manner == Manner.Affricate ? seconds * 0.4 : seconds;
        Add(phone, closed, phone.Voiced ? 0.14 : 0);
        if (phone.Manner == Manner.Affricate)
        {
            Add(phone, seconds - closed, phone.Voiced ? 0.2 : 0, noise: 1);
            return;
        }
        // The next closure swallows the burst.
        if (after.Manner is Manner.Stop or Manner.Affricate) return;
        Add(phone, phone.Voiced ? Burst : Burst * 1.6, 0, noise: 1);
        if (phone.Voiced || after.Manner == Manner.Fricative) return;
        // Before a stressed vowel a puff of breath follows, but not after S.
        double puff = after.Manner == Manner.Pause ? 0.03 : before.Name == "S" ? 0.008 : strong || after.Manner == Manner.Glide ? 0.042 : 0.02;
        stretches.Add(new(phone, Now, puff, Formants.Between(phone.From, after.From, 0.35), Formants.Between(phone.From, after.From, 0.7), 0, after.Manner == Manner.Pause ? 0.25 : 0.6, 0.12));
    }

    static double Length(IReadOnlyList<(Phone Phone, int Stress, bool WordEnd)> phones, int i)
    {
        var (phone, stress, wordEnd) = phones[i];
        if (phone.Manner == Manner.Pause) return phone.Seconds;
        var after = i + 1 < phones.Count ? phones[i + 1].Phone : Phones.Pause;
        bool last = Enumerable.Range(i, phones.Count - i).TakeWhile(k => phones[k].Phone.Manner != Manner.Pause).Skip(1).All(k => !phones[k].Phone.IsVowel);
        double share = last ? 1.25 : 0.85;
        if (phone.IsVowel)
        {
            if (stress == 0) share *= 0.72;
            if (!wordEnd && !last) share *= 0.9;
            // Vowels are cut short before a voiceless sound; much of what tells "bat" from "bad".
            if (after.IsFirm && !after.Voiced) share *= 0.78;
            else if (after.Manner == Manner.Fricative) share *= 1.25;
            else if (after.Manner == Manner.Stop) share *= 1.12;
        }
        else if (after.Manner != Manner.Vowel && after.Manner != Manner.Pause) share *= 0.82;
        return phone.Shortest + (phone.Seconds - phone.Shortest) * share;
    }

    /// <summary>How high the voice stands at a moment: it sinks through the sentence, leaps on stressed syllables and falls at the end.</summary>
    public double Melody(double t)
    {
        double height = 0.9 - 1.6 * t / Seconds;
        for (int i = 0; i < accents.Count; i++)
        {
            double away = (t - accents[i].At) / 0.085;
            height += (i == 0 ? 1.5 : 1.1) * Math.Exp(-away * away);
        }
        return height - 2.2 * Math.Clamp((t - Seconds + 0.28) / 0.28, 0, 1);
    }
}
