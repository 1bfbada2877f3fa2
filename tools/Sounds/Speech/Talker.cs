namespace Saltwing.Sounds;

/// <summary>Speaks: a buzz from the cords and hiss from narrow places, shaped by five resonances of throat and mouth.</summary>
static class Talker
{
    const int Rate = Audio.EffectRate;
    const int TuneEvery = 32;
    const double F4 = 3400, F5 = 4300, F6 = 5300;
    const double Open = 0.62;          // share of each turn in which the cords let air through
    const double SoftSeconds = 0.006;  // strengths never jump
    const double Shimmer = 0.006;      // no two turns take quite the same time
    const double Presence = 6;         // lifts what lies above 1 kHz, where consonants are told apart
    const double HissLevel = 4;
    const double Breath = 0.03;        // air that escapes beside the voice

    public static Layer Say(Utterance speech, Speaker speaker)
    {
        var mouth = new Mouth(speech.Stretches);
        var chance = new Chance(speech.Stretches.Count);
        var made = new float[(int)((speech.Seconds + 0.05) * Rate)];
        var ring = new Resonance[6];
        var nose = new Resonance();
        var hiss = new Filter[3];
        Phone? hissing = null;
        double turn = 0, length = 1, voice = 0, breath = 0, noise = 0, lastPulse = 0, nasal = 0, soft = 1 - Math.Exp(-1 / (SoftSeconds * Rate));

        for (int i = 0; i < made.Length; i++)
        {
            double t = i / (double)Rate;
            if (i % TuneEvery == 0)
            {
                var place = mouth.Place(t) * speaker.Throat;
                bool muffled = mouth.Now.Phone.Manner == Manner.Nasal;
                nasal += ((muffled ? 1 : 0) - nasal) * 0.12;
                ring[0].Tune(place.F1, 60 + 70 * nasal + 60 * breath);
                ring[1].Tune(place.F2, 80 + 90 * nasal + 50 * breath);
                ring[2].Tune(place.F3, 130 + 120 * nasal);
                ring[3].Tune(F4 * speaker.Throat, 220);
                ring[4].Tune(F5 * speaker.Throat, 280);
                ring[5].Tune(F6 * speaker.Throat, 400);
                nose.Tune(270, 90);
            }
            var now = mouth.Now;
            bool ended = t >= speech.Seconds;
            voice += ((ended ? 0 : now.Voice) - voice) * soft;
            breath += ((ended ? 0 : now.Breath) - breath) * soft;
            noise += ((ended ? 0 : now.Noise) - noise) * soft * 2;
            if (now.Noise > 0 && now.Phone != hissing) hissing = Prepare(now.Phone, hiss, speaker);

            double hertz = speaker.Hertz * Math.Pow(2, speaker.Melody * speech.Melody(t) / 12);
            turn += hertz / Rate * length;
            if (turn >= 1)
            {
                turn -= 1;
                length = 1 + Shimmer * chance.Signed();
            }
            double air = chance.Signed();
            double flow = turn < Open ? 1 : 0.35;
            double pulse = Pulse(turn);
            double bright = pulse + Presence * (pulse - lastPulse);
            lastPulse = pulse;
            double source = bright * voice + air * flow * (0.16 * breath + Breath * voice);
            double sound = source;
            foreach (ref var resonance in ring.AsSpan()) sound = resonance.Step(sound);
            sound = sound * (1 - 0.55 * nasal) + nose.Step(source) * 0.5 * nasal;

            if (noise > 0.001 && hissing is not null)
            {
                double narrow = 0;
                for (int k = 0; k < hissing.Noise.Length; k++) narrow += hiss[k].Step(air) * Audio.Gain(hissing.Noise[k].Decibels);
                sound += narrow * noise * HissLevel * (voice > 0.1 ? flow : 1);
            }
            made[i] = (float)sound;
        }
        return new Layer(made);
    }

    static Phone Prepare(Phone phone, Filter[] hiss, Speaker speaker)
    {
        for (int k = 0; k < phone.Noise.Length; k++)
        {
            hiss[k] = new Filter(Cut.Band, phone.Noise[k].Hertz / phone.Noise[k].Width);
            hiss[k].Tune(phone.Noise[k].Hertz * Math.Sqrt(speaker.Throat));
        }
        return phone;
    }

    /// <summary>Change of the air flow in one turn: it grows slowly and is cut off sharply, and the cut is what excites the mouth.</summary>
    static double Pulse(double turn)
    {
        if (turn >= Open) return 0;
        double x = turn / Open;
        return 2 * x - 3 * x * x;
    }

    /// <summary>One resonance; a steady tone passes it unchanged.</summary>
    struct Resonance
    {
        double a, b, c, last, older;

        public void Tune(double hertz, double width)
        {
            double keep = Math.Exp(-Math.PI * width / Rate);
            c = -keep * keep;
            b = 2 * keep * Math.Cos(2 * Math.PI * hertz / Rate);
            a = 1 - b - c;
        }

        public double Step(double input)
        {
            double output = a * input + b * last + c * older;
            (older, last) = (last, output);
            return output;
        }
    }
}
