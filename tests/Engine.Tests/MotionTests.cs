/*
 * Checks motion over time: the easing curves, tweens that move or shake a scene object, and flight
 * along a smooth path. Curves and paths are plain functions of a fraction and need no steps.
 * Tweens are started through world.Tweens and advance only in World.Step, which Steps calls in
 * tenths of a second. Each case gets a world of its own, disposed afterwards.
 */
using System.Numerics;
using static Saltwing.Engine.EaseTween;

namespace Saltwing.Engine.Tests;

public sealed class MotionTests : IDisposable
{
    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath() });

    public void Dispose() => world.Dispose();

    void Steps(int count)
    {
        for (int i = 0; i < count; i++)
            world.Step(0.1f);
    }

    [Theory]
    [InlineData(EaseType.linear, -1f, 10f)]
    [InlineData(EaseType.linear, 1.5f, 20f)]
    [InlineData(EaseType.punch, 0.5f, 15f)]
    [InlineData((EaseType)99, 0.5f, 15f)]
    [InlineData(EaseType.easeOutQuad, 1.5f, 17.5f)]
    [InlineData(EaseType.easeInExpo, 0f, 10.009766f)]
    [InlineData(EaseType.easeOutBounce, 0.90909094f, 20f)]
    [InlineData(EaseType.easeInElastic, 1f, 20f)]
    [InlineData(EaseType.easeInOutElastic, 0.5f, 15f)]
    [InlineData(EaseType.easeInOutBack, 0.25f, 9.00157f)]
    [InlineData(EaseType.easeOutCubic, 0.5f, 18.75f)]
    [InlineData(EaseType.easeInOutSine, 0.25f, 11.464466f)]
    [InlineData(EaseType.spring, 0.5f, 20.51f)]
    public void CurvesPassThroughTheirPoints(EaseType kind, float t, float expected) =>
        Assert.Equal(expected, Value(10f, 20f, t, kind), 0.01f);

    [Fact]
    public void EveryCurveLeadsFromStartToEndWithoutAJump()
    {
        foreach (EaseType kind in Enum.GetValues<EaseType>())
        {
            // The exponential curve does not start exactly at the start: it is off by 1/1024 of
            // the span, here 8 / 1024 = 0.0078, just within the tolerance.
            Assert.Equal(-3f, Value(-3f, 5f, 0f, kind), 0.01f);
            Assert.Equal(5f, Value(-3f, 5f, 1f, kind), 0.01f);
            for (int i = 0; i < 1000; i++)
            {
                float jump = MathF.Abs(Value(-3f, 5f, (i + 1) / 1000f, kind) - Value(-3f, 5f, i / 1000f, kind));
                // An even pace would move 0.008 a step. The limit of 0.4, a twentieth of the span,
                // leaves room for steep curves and still catches a break between two pieces of a
                // curve.
                Assert.True(jump < 0.4f, $"{kind} jumps by {jump} at {i / 1000f}");
            }
        }
    }

    [Fact]
    public void AShipArrivesInTimeAndReportsOnce()
    {
        var ship = new SceneObject("ship") { Position = new Vector3(0, -30, 0) };
        int arrivals = 0;
        // Done can be set after Move returns, because nothing moves before the next step.
        world.Tweens.Move(ship, new Vector3(300, -30, 0), 3f).Done = () => arrivals++;
        Steps(15);
        Assert.Equal(150f, ship.Position.X, 0.1f);
        // Neither an inactive ship nor a paused clock uses up flight time, so ten steps pass and
        // the ship is still at 150.
        ship.Active = false;
        Steps(5);
        ship.Active = true;
        world.Clock.Scale = Clock.Paused;
        Steps(5);
        world.Clock.Scale = 1f;
        Assert.Equal(150f, ship.Position.X, 0.1f);
        // 1.5 s of flight are left and 2 s pass. The ship must stop exactly on the target, without
        // rounding error, and report once.
        Steps(20);
        Assert.Equal(new Vector3(300, -30, 0), ship.Position);
        Assert.Equal(1, arrivals);
        world.Tweens.Move(ship, Vector3.Zero, 1f).Done = () => arrivals++;
        Steps(5);
        world.Tweens.Stop(ship);
        Steps(10);
        // Stop leaves the ship where it is, halfway back, and does not call Done.
        Assert.Equal(150f, ship.Position.X, 0.1f);
        Assert.Equal(1, arrivals);
    }

    [Fact]
    public void AShakeEndsWhereItBegan()
    {
        var camera = new SceneObject("camera") { LocalPosition = new Vector3(1, 2, 3) };
        Tween shake = world.Tweens.Shake(camera, new Vector3(0.5f, 0.5f, 0f), 0.1f);
        // Without this the shake would be over after 0.1 s, while the loop below runs for 0.6 s.
        shake.Endless = true;
        var places = new HashSet<Vector3>();
        for (int i = 0; i < 20; i++)
        {
            world.Step(0.03f);
            places.Add(camera.LocalPosition);
            // The farthest corner is √(0.5² + 0.5²) = 0.707 away.
            Assert.InRange(Vector3.Distance(camera.LocalPosition, new Vector3(1, 2, 3)), 0f, 0.71f);
        }
        Assert.True(places.Count > 15);
        world.Clock.Scale = Clock.Paused;
        Vector3 held = camera.LocalPosition;
        Steps(3);
        // A pause holds the camera at its shaken place and does not return it to rest.
        Assert.Equal(held, camera.LocalPosition);
        world.Clock.Scale = 1f;
        world.Tweens.Stop(camera);
        // Stopping a shake restores the exact starting place, unlike stopping a Move.
        Assert.Equal(new Vector3(1, 2, 3), camera.LocalPosition);
    }

    [Fact]
    public void APathIsFlownAtAnEvenPaceWithTheNoseAhead()
    {
        // The points are spaced very unevenly, 10 and then 390 metres apart, so a curve that gave
        // each section equal time would change its pace abruptly.
        var path = new SmoothPath([new(0, 0, 0), new(0, 0, 10), new(0, 0, 400), new(300, 50, 400)]);
        Vector3 before = path.At(0f, out _);
        for (int i = 1; i <= 30; i++)
        {
            // Dividing by Length turns metres into the fraction that At expects: steps of 20
            // metres, 600 in all, which takes in the bend at z = 400.
            Vector3 place = path.At(i * 20f / path.Length, out Vector3 ahead), way = place - before;
            // The straight line between two places is a little shorter than the path in the bend,
            // hence the lower limit of 18.
            Assert.InRange(way.Length(), 18f, 20.1f);
            Assert.InRange(Space.Angle(way, ahead), 0f, 20f);
            before = place;
        }
        Assert.Equal(new Vector3(300, 50, 400), path.At(1f, out _));
    }
}
