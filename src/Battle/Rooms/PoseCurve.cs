namespace Saltwing.Battle;

/// <summary>The way of something that is seen in samples: a curve through them, shown so late that the next one has usually come.
/// Where one is missing it flies on as it flew, and what was wrong then fades instead of jumping.</summary>
public sealed class PoseCurve(double interval)
{
    const int Length = 8;

    /// <summary>Seconds: what is added for a late picture, how long it flies on unseen as it turned, how long straight ahead, and how an
    /// error fades.</summary>
    const double Spare = 0.01, Coast = 0.6, Straight = 4, Fade = 0.08;

    /// <summary>Seconds by which pictures are never late on a machine that keeps up.</summary>
    const double Hitch = 0.05;

    /// <summary>How much faster or slower its time may go, as a share; units a second that an error goes at most; and seconds in which most of a large one
    /// goes all the same, because shots at a plane that is elsewhere miss.</summary>
    const double Haste = 0.03;
    const float Mending = 30f, Recovery = 0.5f;

    /// <summary>Units, and units a second: no plane flies farther than this from one sample to the next. One that is farther away was put
    /// there.</summary>
    const float Jump = 120f, Fastest = 400f;

    /// <summary>Units a second by which no plane leaves its way between two samples, and how hard a way can bend, in units a second each second.</summary>
    const float Swerve = 150f, Bend = 150f;

    readonly (double Time, Vector3 Position, Quaternion Rotation)[] samples = new (double, Vector3, Quaternion)[Length];
    int count, arrivals;
    bool moved;
    double transit, shown, shownAt, heardAt;
    Vector3 error;
    Quaternion turnError = Quaternion.Identity;

    public bool IsEmpty => count == 0;

    /// <summary>How far behind the truth it is shown just now, in seconds.</summary>
    public double Behind { get; private set; }

    /// <param name="now">the room's time</param>
    public void Add(double time, Vector3 position, Quaternion rotation, double now)
    {
        // two words that follow each other at once tell any speed, and no news
        if (count > 0 && time <= samples[0].Time + interval / 2)
            return;
        bool atOnce = now <= heardAt + interval / 2;
        if (count == 0)
            transit = now - time;
        else if (!atOnce)
            arrivals++;
        // the slowest way counts, and is slowly forgotten. A network that stood still brings many samples at once, and is not slower from then on;
        // they may be the first of all
        transit = Math.Clamp(now - time, IsNew ? Math.Min(now - time, transit) : transit - 0.002, transit + (atOnce ? 0 : 0.02));
        heardAt = now;
        bool jumps = count > 0 && Vector3.Distance(position, samples[0].Position) > Jump + Fastest * (float)(time - samples[0].Time);
        (Vector3 Position, Quaternion Rotation) before = shown > 0 && !jumps ? Interpolate(shown) : default;
        if (jumps)
            count = 0;
        Move(time, position);
        Array.Copy(samples, 0, samples, 1, Length - 1);
        samples[0] = (time, position, rotation);
        count = Math.Min(count + 1, Length);
        if (shown == 0 || jumps)
        {
            (error, turnError) = (Vector3.Zero, Quaternion.Identity);
            return;
        }
        (Vector3 Position, Quaternion Rotation) after = Interpolate(shown);
        error += before.Position - after.Position;
        // nobody could make anything of a plane that races so far
        if (error.Length() > 2 * Jump)
            error = Vector3.Zero;
        turnError = Quaternion.Normalize(before.Rotation * Space.Inverse(after.Rotation) * turnError);
    }

    /// <summary>While nothing was heard of its pilot, the room has flown it on. His next word may follow the room's soon, and say another place: no speed
    /// can be read from that. All of its way is moved there, and his second word counts as usual.</summary>
    void Move(double time, Vector3 position)
    {
        double since = time - samples[0].Time;
        Vector3 off = count > 1 && since < interval ? position - Interpolate(time).Position : Vector3.Zero;
        moved = !moved && off.Length() > Swerve * since;
        for (int i = 0; moved && i < count; i++)
            samples[i].Position += off;
    }

    /// <summary>The pose to show in a picture.</summary>
    public (Vector3 Position, Quaternion Rotation) Show(double now, float dt)
    {
        AdvanceRenderTime(now, dt);
        float left = MathF.Exp(-dt / (float)Fade);
        float gone = error.Length() * (1f - left);
        float most = MathF.Max(Mending, error.Length() / Recovery) * dt;
        error *= gone > most ? 1f - most / error.Length() : left;
        turnError = Quaternion.Slerp(Quaternion.Identity, turnError, left);
        (Vector3 position, Quaternion rotation) = Interpolate(shown);
        return (position + error, Quaternion.Normalize(turnError * rotation));
    }

    /// <summary>It has been heard of for less than a second, not counting the time in which a network or a machine stood still, as they often do when a battle
    /// begins.</summary>
    bool IsNew => arrivals * interval < 1;

    /// <summary>Time itself goes a little faster or slower, never in leaps.</summary>
    void AdvanceRenderTime(double now, float dt)
    {
        // for a picture that took long the game counts less than its time, and the others have flown on all the while
        double wanted = now - transit - interval - Spare, passed = now - shownAt, next = shown + (passed > dt + Hitch ? passed : dt);
        shownAt = now;
        shown = shown == 0 || Math.Abs(wanted - next) > (IsNew ? 0.1 : 0.5) ? wanted : next + Math.Clamp(wanted - next, -Haste * dt, Haste * dt);
        Behind = now - shown;
    }

    (Vector3 Position, Quaternion Rotation) Interpolate(double time)
    {
        if (count == 1)
            return (samples[0].Position, samples[0].Rotation);
        float ahead = (float)Math.Clamp(time - samples[0].Time - Coast, 0, Straight);
        time = Math.Min(time, samples[0].Time + Coast);
        int to = 0;
        while (to < count - 2 && samples[to + 1].Time > time)
            to++;
        var (a, b) = (samples[to + 1], samples[to]);
        float span = (float)(b.Time - a.Time), t = (float)(time - a.Time);
        Quaternion rotation = Quaternion.Slerp(a.Rotation, b.Rotation, Math.Clamp(t / span, 0f, 2f));
        Vector3 chord = (b.Position - a.Position) / span;
        // bent as the samples before it and behind it say, as far as they are known
        Vector3 bend = Vector3.Zero;
        int known = 0;
        if (to + 2 < count)
        {
            var before = samples[to + 2];
            bend += (chord - (a.Position - before.Position) / (float)(a.Time - before.Time)) / (float)(b.Time - before.Time);
            known++;
        }
        if (to > 0)
        {
            var after = samples[to - 1];
            bend += ((after.Position - b.Position) / (float)(after.Time - b.Time) - chord) / (float)(after.Time - a.Time);
            known++;
        }
        // unseen, it turns on at an even speed: samples whose times are a little off seem to change it
        if (t > span)
            bend -= chord * (Vector3.Dot(bend, chord) / MathF.Max(chord.LengthSquared(), 1f));
        bend /= MathF.Max(MathF.Max(known, bend.Length() / Bend), 1f);
        return (a.Position + chord * (t + ahead) + bend * (t * (t - span)), rotation);
    }
}
