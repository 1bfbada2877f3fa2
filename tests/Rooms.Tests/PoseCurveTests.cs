namespace Saltwing.Rooms.Tests;

/// <summary>The movement of another player's plane between its samples.</summary>
public sealed class PoseCurveTests
{
    /// <summary>A fast plane flies far while its samples are lost. The next sample must not make it jump.</summary>
    [Theory]
    [InlineData(0.6)]
    [InlineData(1.5)]
    public void APlaneFliesEvenlyThroughAGap(double gap)
    {
        const float Speed = 270f, Frame = 0.02f;
        const double Transit = 0.15;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        double told = 0;
        Vector3? before = null;
        for (double now = Transit; now < 6; now += Frame)
        {
            for (; told + Transit <= now; told += 1.0 / PoseSamples.Rate)
            {
                if (told < 3 || told > 3 + gap)
                    curve.Add(told, Way(told), Quaternion.Identity, now);
            }
            Vector3 shown = curve.Show(now, Frame).Position;
            if (before is { } last && now > 1)
                Assert.InRange(Vector3.Distance(last, shown), Speed * Frame * 0.7f, Speed * Frame * 1.3f);
            before = shown;
        }

        static Vector3 Way(double time) => new(30f * MathF.Sin((float)time), 1500f, Speed * (float)time);
    }

    /// <summary>At the end of some manoeuvres a plane that has nearly stood still shoots ahead. The others must not see it behind its place.</summary>
    [Fact]
    public void APlaneIsSeenOnItsPathWhenAManoeuvreThrowsItAhead()
    {
        const float Slow = 40f, Fast = 450f, Frame = 0.02f;
        const double Transit = 0.05, Thrown = 3.04;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        double told = 0;
        for (double now = Transit; now < 5; now += Frame)
        {
            for (; told + Transit <= now; told += 4 * Frame)
                curve.Add(told, Way(told), Quaternion.Identity, now);
            Vector3 shown = curve.Show(now, Frame).Position;
            if (now > 1)
                Assert.InRange(Vector3.Distance(shown, Way(now - curve.Behind)), 0f, 5f);
        }

        static Vector3 Way(double time) => new(0f, 1500f, Slow * (float)time + (Fast - Slow) * (float)Math.Max(time - Thrown, 0));
    }

    /// <summary>
    /// While samples are missing, the room flies the plane on. The pilot's next sample can follow within a moment and say something else. If the samples after
    /// it are late, the plane must not fly off at the speed between these two.
    /// </summary>
    [Theory]
    [InlineData(0.0005)]
    [InlineData(0.002)]
    [InlineData(0.02)]
    [InlineData(0.06)]
    public void APlaneDoesNotShootAwayWhenItsPilotIsHeardAgainForAMoment(double gap)
    {
        const float Speed = 250f, Frame = 0.02f, Off = 80f;
        const double Begin = 100, Falls = Begin + 2, Back = Falls + 0.6, Transit = 0.1, Interval = 1.0 / PoseSamples.Rate;
        var curve = new PoseCurve(Interval);
        double told = Begin;
        bool heard = false;
        for (double now = Begin + Transit + Frame; now < Back + 5; now += Frame)
        {
            for (; told < Falls && told + Transit <= now; told += Interval)
                curve.Add(told, Way(told, 0f), Quaternion.Identity, now);
            double last = told - Interval + gap;
            if (!heard && told >= Falls && now >= last + Transit)
            {
                heard = true;
                curve.Add(last, Way(last, Off), Quaternion.Identity, now);
            }
            for (; heard && now >= Back && told + Transit <= now; told += Interval)
            {
                if (told >= Back)
                    curve.Add(told, Way(told, Off), Quaternion.Identity, now);
            }
            Assert.InRange(Vector3.Distance(curve.Show(now, Frame).Position, Way(now, now < Falls ? 0f : Off)), 0f, 2 * Off + Speed / 2);
        }

        static Vector3 Way(double time, float aside) => new(aside, 1500f, Speed * (float)(time - Begin));
    }

    /// <summary>
    /// After an interruption the network delivers everything at once. The other planes must neither jump back nor be shown with a delay from then on.
    /// </summary>
    [Theory]
    [InlineData(1)]
    [InlineData(4)]
    public void AStallIsSoonForgotten(double seconds)
    {
        const float Speed = 250f, Frame = 0.02f;
        const double Begin = 100, Stall = Begin + 3, Transit = 0.05;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        double told = Begin;
        float before = 0f;
        for (double now = Begin + Transit + Frame; now < Stall + seconds + 2; now += Frame)
        {
            bool stands = now > Stall && now < Stall + seconds;
            for (; !stands && told + Transit <= now; told += 1.0 / PoseSamples.Rate)
                curve.Add(told, new(0f, 1500f, Speed * (float)(told - Begin)), Quaternion.Identity, now);
            float shown = curve.Show(now, Frame).Position.Z;
            Assert.InRange(shown - before, 0f, 2f * Speed * Frame);
            before = shown;
        }
        Assert.InRange(curve.Behind, 0, 0.25);
    }

    /// <summary>The first samples of a plane that appears during an interruption are old. The plane must not be shown with a delay from then on.</summary>
    [Theory]
    [InlineData(1.5)]
    [InlineData(4.6)]
    public void APlaneThatCameDuringAStallIsSeenWhereItIs(double stall)
    {
        const float Frame = 0.02f;
        const double Begin = 100, Transit = 0.05;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        double told = Begin;
        for (double now = Begin + stall; now < Begin + stall + 1.5; now += Frame)
        {
            for (; told + Transit <= now; told += 1.0 / PoseSamples.Rate)
                curve.Add(told, new(0f, 1500f, 250f * (float)(told - Begin)), Quaternion.Identity, now);
            curve.Show(now, Frame);
        }
        Assert.InRange(curve.Behind, 0, 0.25);
    }

    /// <summary>
    /// A player's machine stops for a moment, and the room flies the plane on. The first samples after that come quickly one after the other, and their times
    /// are slightly wrong. Then the watcher's connection is interrupted, so that only the last samples are known.
    /// </summary>
    [Theory]
    [InlineData(0)]
    [InlineData(1)]
    [InlineData(2)]
    public void APlaneWhoseMachineStoodStillIsSoonSeenWhereItIs(double stall)
    {
        const float Speed = 250f, Frame = 0.02f;
        const double Begin = 100, Freeze = Begin + 2, Back = Freeze + 0.8, Stall = Back + 1.2, Transit = 0.05, Silence = 0.5;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        var chance = new Random(1);
        var line = new Queue<(double Time, Vector3 Place)>();
        double next = Begin, glides = Freeze + Silence;
        float way = 0f, seen = 0f;
        for (double now = Begin; now < Stall + stall + 3; now += Frame)
        {
            if (now < Freeze || now >= Back)
            {
                way += Speed * Frame;
                if (now >= next)
                {
                    next = Math.Max(next, now - 1.0 / PoseSamples.Rate) + 1.0 / PoseSamples.Rate;
                    line.Enqueue((now + 0.008 * chance.NextDouble(), new(0f, 1500f, way)));
                }
            }
            else if (now >= glides)
            {
                line.Enqueue((now - Transit, new(0f, 1500f, way + Speed * (float)(now - Freeze - Transit))));
                glides = now + 1.0 / PoseSamples.Rate;
            }
            while ((now < Stall || now > Stall + stall) && line.TryPeek(out (double Time, Vector3 Place) word) && word.Time + Transit <= now)
            {
                line.Dequeue();
                curve.Add(word.Time, word.Place, Quaternion.Identity, now);
            }
            if (curve.IsEmpty)
                continue;
            seen = way - curve.Show(now, Frame).Position.Z;
            if (now > Back + 0.3)
                Assert.InRange(seen, -10f, 75f);
        }
    }

    /// <summary>The game's clock advances by at most a tenth of a second per frame.</summary>
    [Fact]
    public void AfterALongFrameOthersAreSeenWhereTheyAre()
    {
        const double Transit = 0.05, Long = 0.4;
        const int LongOne = 100;
        var curve = new PoseCurve(1.0 / PoseSamples.Rate);
        double now = 100 + Transit, told = 100;
        for (int picture = 0; picture < 2 * LongOne; picture++)
        {
            now += picture == LongOne ? Long : 0.02;
            for (; told + Transit <= now; told += 1.0 / PoseSamples.Rate)
                curve.Add(told, new(0f, 1500f, 250f * (float)(told - 100)), Quaternion.Identity, now);
            curve.Show(now, picture == LongOne ? 0.1f : 0.02f);
            Assert.InRange(curve.Behind, 0, 0.2);
        }
    }
}
