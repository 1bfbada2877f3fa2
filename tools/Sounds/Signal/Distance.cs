namespace Saltwing.Sounds;

/// <summary>Changes a sound as the air does over a distance.</summary>
static class Distance
{
    const double SoundSpeed = 340; // metres a second
    const double DullMetres = 130;
    const double EarMetres = 0.1;         // from the middle of the head
    const double Shadow = 0.55;           // share that the head blocks on its far side
    const double FadeInSeconds = 0.3, FadeOutSeconds = 0.8;

    /// <summary>Highest frequency that is heard from a distance. Air absorbs high tones first.</summary>
    static double BrightestHertz(double metres) => 18000 / (1 + metres / DullMetres);

    public static Layer Through(this Layer layer, double metres) =>
        layer.Low(BrightestHertz(metres)).Low(2 * BrightestHertz(metres));

    /// <summary>An endless source that flies past in a straight line from left to right, as both ears hear it.</summary>
    public static Clip Pass(Layer source, double speed, double nearestMetres, double nearestAt, double seconds)
    {
        return Clip.Pair(Ear(-1), Ear(1));

        Layer Ear(int side)
        {
            double passesAt = nearestAt + side * EarMetres / speed;
            var air = new Filter(Cut.Low);
            return Layer.From(seconds, t =>
            {
                double fade = Math.Min(1, Math.Min(t / FadeInSeconds, (seconds - t) / FadeOutSeconds));
                double sentAt = SentAt(t - passesAt, speed, nearestMetres);
                double along = speed * sentAt, metres = Math.Sqrt(along * along + nearestMetres * nearestMetres);
                double facing = side * along / metres; // 1 when the source is straight on this ear's side
                air.Tune(BrightestHertz(metres) * (1 + Shadow * Math.Min(0, facing)));
                return air.Step(Read(source.Samples, sentAt)) * nearestMetres / metres * (1 + Shadow * facing) * fade;
            });
        }
    }

    /// <summary>
    /// Time at which the sound that arrives now was sent: sent + distance / sound speed = arrival, solved for sent. This also changes the pitch, as in reality.
    /// </summary>
    static double SentAt(double arrival, double speed, double nearestMetres)
    {
        double c = SoundSpeed, spare = c * c - speed * speed;
        double root = Math.Sqrt(c * c * speed * speed * arrival * arrival + spare * nearestMetres * nearestMetres);
        return (c * c * arrival - root) / spare;
    }

    static double Read(float[] endless, double seconds)
    {
        double place = seconds * Audio.EffectRate, whole = Math.Floor(place);
        int i = (int)(((long)whole % endless.Length + endless.Length) % endless.Length);
        return endless[i] + (endless[(i + 1) % endless.Length] - endless[i]) * (place - whole);
    }
}
