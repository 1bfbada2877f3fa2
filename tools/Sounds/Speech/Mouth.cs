namespace Saltwing.Sounds;

/// <summary>Moves from aim to aim as a tongue does: firm sounds pull the vowels beside them towards their own place.</summary>
sealed class Mouth(IReadOnlyList<Stretch> stretches)
{
    const double VowelBend = 0.048, OwnBend = 0.022; // seconds that a sound needs to leave a neighbour's place, and its own
    int at;

    public Stretch Now => stretches[at];

    public Formants Place(double t)
    {
        while (at + 1 < stretches.Count && t >= stretches[at].End) at++;
        var now = stretches[at];
        double share = Math.Clamp((t - now.Start) / now.Seconds, 0, 1);
        var aim = Formants.Between(now.From, now.To, Glide(share));
        if (at > 0)
        {
            var border = Border(stretches[at - 1], now);
            double bend = Math.Min(Bend(now, stretches[at - 1]), now.Seconds * 0.5);
            aim = Formants.Between(border, aim, Glide(Math.Min(1, (t - now.Start) / bend)));
        }
        if (at + 1 < stretches.Count)
        {
            var border = Border(now, stretches[at + 1]);
            double bend = Math.Min(Bend(now, stretches[at + 1]), now.Seconds * 0.5);
            aim = Formants.Between(border, aim, Glide(Math.Min(1, (now.End - t) / bend)));
        }
        return aim;
    }

    static double Glide(double share) => share * share * (3 - 2 * share);

    static double Bend(Stretch own, Stretch other) => own.Phone == other.Phone ? 0.004 : own.Phone.IsFirm ? OwnBend : VowelBend;

    static Formants Border(Stretch before, Stretch after)
    {
        var (a, b) = (before.Phone, after.Phone);
        if (a.Manner == Manner.Pause) return after.From;
        if (b.Manner == Manner.Pause) return before.To;
        // What holds more firmly decides the meeting place.
        double share = a.IsFirm == b.IsFirm ? 0.5 : a.IsFirm ? 1 - a.Grip : b.Grip;
        return Formants.Between(before.To, after.From, share);
    }
}
