namespace Saltwing.Rooms.Tests;

/// <summary>How others see a plane between its samples.</summary>
public sealed class PoseCurveTests
{
    /// <summary>A fast plane comes far while its samples are lost. Its next one is no order to jump there.</summary>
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
}
