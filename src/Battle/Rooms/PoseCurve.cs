namespace Saltwing.Battle;

/// <summary>The path of an object, reconstructed from samples of its pose. It is shown with a delay, so that the next sample has usually arrived. If
/// a sample is missing, the object continues its movement; the error that results fades out instead of causing a jump.</summary>
public sealed class PoseCurve(double interval)
{
    const int Length = 8;

    /// <summary>Seconds by which the object is shown later than its samples require, because frames may be late.</summary>
    const double Spare = 0.01;

    /// <summary>Seconds for which a turn continues without new samples, and for which the object then flies straight ahead.</summary>
    const double Coast = 0.6, Straight = 4;

    /// <summary>Seconds in which most of an error fades out.</summary>
    const double Fade = 0.08;

    /// <summary>Seconds by which a frame may take longer than its game time on a machine that keeps up.</summary>
    const double Hitch = 0.05;

    /// <summary>Share by which the shown time may run faster or slower.</summary>
    const double Haste = 0.03;

    /// <summary>Highest speed at which an error is corrected, and seconds in which most of a large one is corrected all the same, because shots at a
    /// plane that is elsewhere miss.</summary>
    const float Mending = 30f, Recovery = 0.5f;

    /// <summary>Distance and speed that limit how far a plane can fly from one sample to the next. A plane that is farther away has been moved
    /// there.</summary>
    const float Jump = 120f, Fastest = 400f;

    /// <summary>Highest speeds at which a plane can leave its path between two samples: in the direction of its nose, because some manoeuvres nearly
    /// stop it or double its speed, and in all other directions.</summary>
    const float Leap = 600f, Swerve = 150f;

    /// <summary>Largest acceleration in a bend.</summary>
    const float Bend = 150f;

    readonly (double Time, Vector3 Position, Quaternion Rotation)[] samples = new (double, Vector3, Quaternion)[Length];
    int count, arrivals;
    bool moved;
    double transit, shown, shownAt, heardAt;
    Vector3 error;
    Quaternion turnError = Quaternion.Identity;

    public bool IsEmpty => count == 0;

    /// <summary>Seconds by which the shown pose is behind the real one.</summary>
    public double Behind { get; private set; }

    /// <summary>Speed between the last two samples.</summary>
    public float Speed => count < 2 ? 0f : Vector3.Distance(samples[0].Position, samples[1].Position) / (float)(samples[0].Time - samples[1].Time);

    /// <param name="now">current time of the room</param>
    public void Add(double time, Vector3 position, Quaternion rotation, double now)
    {
        // two samples with nearly the same time give a meaningless speed, and nothing new
        if (count > 0 && time <= samples[0].Time + interval / 2)
            return;
        bool atOnce = now <= heardAt + interval / 2;
        if (count == 0)
            transit = now - time;
        else if (!atOnce)
            arrivals++;
        // The largest delay counts, and is slowly forgotten. After a pause, the network delivers many samples at once; they do not mean that it is
        // slower from now on. They may even be the first ones.
        transit = Math.Clamp(now - time, IsNew ? Math.Min(now - time, transit) : transit - 0.002, transit + (atOnce ? 0 : 0.02));
        heardAt = now;
        bool jumps = count > 0 && Vector3.Distance(position, samples[0].Position) > Jump + Fastest * (float)(time - samples[0].Time);
        (Vector3 Position, Quaternion Rotation) before = shown > 0 && !jumps ? Interpolate(shown) : default;
        if (jumps)
            count = 0;
        Move(time, position, rotation);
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
        // a plane that races across such a distance would only confuse the player
        if (error.Length() > 2 * Jump)
            error = Vector3.Zero;
        turnError = Quaternion.Normalize(before.Rotation * Space.Inverse(after.Rotation) * turnError);
    }

    /// <summary>Moves the path if the new sample does not fit it. While nothing is heard of a pilot, the room flies the plane on. The pilot's next
    /// sample may follow the room's last one closely and give another place, from which no speed can be derived. So the whole path is moved there,
    /// and the sample after that counts as usual.</summary>
    void Move(double time, Vector3 position, Quaternion rotation)
    {
        float since = (float)(time - samples[0].Time);
        Vector3 off = count > 1 && since < interval ? position - Interpolate(time).Position : Vector3.Zero;
        Vector3 nose = Space.Rotate(rotation, Vector3.UnitZ);
        Vector3 strange = off - nose * Math.Clamp(Vector3.Dot(off, nose), -Leap * since, Leap * since);
        moved = !moved && strange.Length() > Swerve * since;
        for (int i = 0; moved && i < count; i++)
            samples[i].Position += off;
    }

    /// <summary>The pose to show in a frame.</summary>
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

    /// <summary>True while samples for less than a second have arrived. Pauses of the network or the machine, which are common at the start of a
    /// battle, do not count.</summary>
    bool IsNew => arrivals * interval < 1;

    /// <summary>Advances the shown time. Small differences are corrected by letting it run a little faster or slower, so that planes do not jump.</summary>
    void AdvanceRenderTime(double now, float dt)
    {
        // in a long frame the game time advances less than the real time, in which the other planes have flown on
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
        // curvature at the samples before and after this segment, as far as they are known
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
        // after the last sample, turn at constant speed: small errors in the times of samples look like changes of speed
        if (t > span)
            bend -= chord * (Vector3.Dot(bend, chord) / MathF.Max(chord.LengthSquared(), 1f));
        bend /= MathF.Max(MathF.Max(known, bend.Length() / Bend), 1f);
        return (a.Position + chord * (t + ahead) + bend * (t * (t - span)), rotation);
    }
}
