/*
 * Flies the player's manoeuvres and measures where they end, how smoothly plane and view move, and
 * what they cost. `InTheAir` provides a flying plane, `FingerSwipe` starts a manoeuvre and tells
 * whether it was accepted, and `field.Run` advances the battle frame by frame while its condition
 * holds. A manoeuvre has two phases that the tests tell apart: `IsSA` while it flies the plane,
 * then `SALastStep` while it eases out and the pilot steers again. Orders go through the shared
 * `PlayerPlaneCommondMgr`, so they are changed with `with` to keep the others as they are.
 */
namespace Saltwing.Battle.Tests;

public sealed class ManoeuvreTests
{
    /// <summary>
    /// Low enough to show whether a manoeuvre sinks too far: `Obarrel` ends 14 m below its start,
    /// which leaves about 46 m here.
    /// </summary>
    const float LowFlight = 60f;

    static PlayerPlaneCommondMgr Pilot => PlayerPlaneCommondMgr.Inst;

    /// <summary>
    /// The plane's state when the pilot regains control, relative to the start: the seconds, the directions of nose and roof, and the distance to the right, up
    /// and ahead.
    /// </summary>
    public static TheoryData<SAType, float, Vector3, Vector3, Vector3> Ends => new()
    {
        { SAType.LR, 2.18f, Vector3.UnitZ, Vector3.UnitY, new(-137f, 0f, 567f) },
        { SAType.Up, 1.35f, new(0f, 0.94f, 0.342f), new(0f, 0.342f, -0.94f), new(0f, 230f, 196f) },
        { SAType.Immel, 3.02f, -Vector3.UnitZ, Vector3.UnitY, new(0f, 160f, -481f) },
        { SAType.Sanke, 2.49f, new(0f, 0.35f, 0.937f), new(0f, 0.937f, -0.35f), new(0f, 42f, 0f) },
        { SAType.BF, 4.02f, Vector3.UnitZ, Vector3.UnitY, new(0f, 56f, 288f) },
        { SAType.HiYoYo, 4.61f, new(0.67f, 0f, -0.742f), Vector3.UnitY, new(42f, 98f, -224f) },
        { SAType.EarlyTurn, 3.8f, new(-0.259f, 0f, -0.966f), Vector3.UnitY, new(-507f, 0f, 62f) },
        { SAType.Obarrel, 2.5f, Vector3.UnitZ, Vector3.UnitY, new(29f, -14f, 644f) },
    };

    [Theory]
    [MemberData(nameof(Ends))]
    public void EachEndsInTheSamePlaceFromAnyFlight(SAType type, float seconds, Vector3 nose, Vector3 roof, Vector3 way)
    {
        // Nine flights for each manoeuvre, each in a new battle: three frame rates, and for each a
        // high, a low and a diving start. The expected end is the same for all.
        foreach (int pictures in (int[])[20, 60, 144])
        {
            foreach (var (height, dive) in (ReadOnlySpan<(float, float)>)[(1500f, 0f), (LowFlight, 0f), (1500f, 40f)])
            {
                using var field = new Skirmish();
                float frame = 1f / pictures;
                PlayerPlaneCtrl control = InTheAir(field, height, dive, frame);
                SceneObject plane = control.Object;
                Quaternion start = plane.Rotation;
                Vector3 from = plane.Position;
                float began = field.Time;
                Assert.True(Pilot.FingerSwipe(type));
                field.Run(8f, () => control.IsSA, frame);
                string where = $"{type} at {pictures} pictures from {height} m, {dive}° down";
                Assert.True(plane.Exists(), $"{where}: crashed");
                // each step may last up to a frame longer
                Assert.True(MathF.Abs(field.Time - began - seconds) < 5f * frame, $"{where}: held for {field.Time - began} s");
                // Taken relative to the rotation at the start, so one table of directions also
                // fits the plane that dives at 40°.
                Quaternion turned = Space.Inverse(start) * plane.Rotation;
                Near(nose, Space.Rotate(turned, Vector3.UnitZ), 0.04f, where);
                Near(roof, Space.Rotate(turned, Vector3.UnitY), 0.04f, where);
                // The place is compared only from level flight. The tolerance grows with the
                // length of a frame, for five frames at 260 m/s: 12 + 65 = 77 m at 20 pictures,
                // but 21 m at 144.
                if (dive == 0f)
                    Near(way, Space.Rotate(Space.Inverse(start), plane.Position - from), 12f + 5f * frame * 260f, where);
                // The manoeuvre no longer flies the plane, but may still ease out. That must be
                // over within 2 s and leave no offset in the camera.
                field.Run(2f, () => control.SALastStep, frame);
                Assert.False(control.IsSA || control.SALastStep, where);
                Assert.Equal((Vector3.Zero, Vector3.Zero, null), (control.CamAero.Position, control.CamAero.Angles, control.CamAero.Heading));
            }
        }
    }

    /// <summary>A fast turn must not stop for a frame when one step of the manoeuvre ends and the next begins.</summary>
    [Fact]
    public void OneStepFlowsIntoTheNext()
    {
        foreach (SAType type in SAMgr.All.Select(static kind => kind.Type))
        {
            using var field = new Skirmish();
            PlayerPlaneCtrl control = InTheAir(field);
            Pilot.FingerSwipe(type);
            SceneObject model = field.Player!.ExeOrder.RealModel;
            Quaternion last = model.Rotation;
            var turns = new List<float>();
            field.Run(8f, () =>
            {
                // Arguments are evaluated from left to right, so the first is still the old
                // rotation when the second stores the new one. Swapping them would make each turn
                // 0.
                turns.Add(Space.Angle(last, last = model.Rotation));
                return control.IsSA;
            });
            // The first and last pictures are left out, because each is compared with both
            // neighbours.
            for (int i = 1; i < turns.Count - 1; i++)
            {
                float around = MathF.Min(turns[i - 1], turns[i + 1]);
                // The slower neighbour sets the measure. Between turns of 4° and 5° a picture must
                // turn by more than 2.4°. Below 0.5° the model hardly turns, and a pause there is
                // no fault.
                Assert.True(around < 0.5f || turns[i] > 0.6f * around, $"{type}: {turns[i]}° between {turns[i - 1]}° and {turns[i + 1]}°, picture {i}");
            }
        }
    }

    /// <summary>A manoeuvre may start while the view still comes back from the one before. The view must never jump.</summary>
    [Theory]
    [InlineData(SAType.LR)]
    [InlineData(SAType.Up)]
    [InlineData(SAType.Sanke)]
    public void TheViewFlowsFromOneManoeuvreIntoTheNext(SAType first)
    {
        foreach (SAType next in SAMgr.All.Select(static kind => kind.Type))
        {
            using var field = new Skirmish();
            PlayerPlaneCtrl control = InTheAir(field);
            // Where the camera looks: along its own heading if it has one, otherwise along the
            // plane, turned further by the offset angles. Only the sum must be smooth; the parts
            // may change places.
            Quaternion View() => (control.CamAero.Heading ?? control.Object.Rotation) * Space.Euler(control.CamAero.Angles);
            Pilot.FingerSwipe(first);
            // Stops when the first manoeuvre gives up control, so the second starts while the view
            // is still on its way back.
            field.Run(8f, () => control.IsSA);
            Assert.True(Pilot.FingerSwipe(next));
            Quaternion last = View();
            Vector3 place = control.CamAero.Position;
            field.Run(8f, () =>
            {
                float turn = Space.Angle(last, last = View()), way = Vector3.Distance(place, place = control.CamAero.Position);
                Assert.True(turn < 6f, $"{next} after {first} turns the view by {turn}° in a frame");
                Assert.True(way < 2f, $"{next} after {first} moves the view by {way} m in a frame");
                // Goes on through the easing out, since the view may also jump on its way back.
                return control.IsSA || control.SALastStep;
            });
        }
    }

    /// <summary>At the end of some manoeuvres, the pilot flies and the manoeuvre still pushes: the plane moves at twice its speed.</summary>
    [Theory]
    [InlineData(SAType.Up, 2f)]
    [InlineData(SAType.Sanke, 2f)]
    [InlineData(SAType.BF, 1f)]
    public void SomeEndInALeap(SAType type, float times)
    {
        using var field = new Skirmish();
        PlayerPlaneCtrl control = AtTheEndOf(type, field);
        Vector3 place = control.Object.Position;
        field.Run(0.1f);
        Assert.True(control.SALastStep);
        // Compares the way actually flown with the way that the velocity alone would give. At 200
        // m/s that is 20 m in 0.1 s, so 40 m gives 2: the push is not part of `velocity`.
        Assert.Equal(times, Vector3.Distance(place, control.Object.Position) / (0.1f * control.velocity.Length()), 0.1f);
    }

    /// <summary>While most manoeuvres ease out, the plane answers the stick twice as fast.</summary>
    [Theory]
    [InlineData(SAType.BF, 2f)]
    [InlineData(SAType.Obarrel, 2f)]
    [InlineData(SAType.Immel, 1f)]
    public void MostEndNimbly(SAType type, float times)
    {
        using var field = new Skirmish();
        PlayerPlaneCtrl control = AtTheEndOf(type, field, stick: 1f);
        field.Run(0.2f);
        Quaternion before = control.Object.Rotation;
        field.Run(Skirmish.Frame);
        // Divides the turn of a single frame by the turn that the control's own rates give for it,
        // so 2 means twice as nimble.
        Assert.Equal(times, Space.Angle(before, control.Object.Rotation) / (control.flyControl.rates.Length() * Skirmish.Frame), 0.1f);
    }

    /// <summary>When such a manoeuvre is over, the plane must not lose half of its turn in a single frame.</summary>
    [Theory]
    [InlineData(SAType.BF)]
    [InlineData(SAType.Obarrel)]
    public void ANimbleEndFlowsIntoTheUsualTurn(SAType type)
    {
        using var field = new Skirmish();
        PlayerPlaneCtrl control = AtTheEndOf(type, field, stick: 1f);
        Quaternion last = control.Object.Rotation;
        float turn = 0f;
        field.Run(2f, () =>
        {
            float before = turn;
            turn = Space.Angle(last, last = control.Object.Rotation);
            // After a frame with 2°, the next needs more than 1.6°, so a sudden return from double
            // to usual would fail. In the first frame `before` is 0, and any turn will do.
            Assert.True(turn > 0.8f * before, $"turns by {turn}° after {before}°");
            return true;
        });
    }

    /// <summary>The position of the stick at the start of the manoeuvre decides.</summary>
    [Theory]
    [InlineData(SAType.LR)]
    [InlineData(SAType.EarlyTurn)]
    [InlineData(SAType.HiYoYo)]
    public void SomeGoWhereTheStickIs(SAType type)
    {
        float[] ways = [0f, 0f];
        for (int side = 0; side < 2; side++)
        {
            using var field = new Skirmish();
            PlayerPlaneCtrl control = InTheAir(field);
            Pilot.Obey(Pilot.Orders with { Stick = new(side == 0 ? -0.2f : 0.2f, 0f) });
            // One frame lets the plane take over the stick before the manoeuvre reads it.
            field.Run(Skirmish.Frame);
            Pilot.FingerSwipe(type);
            // The stick is centred at once, so the side can only come from its position at the
            // start.
            Pilot.Obey(Pilot.Orders with { Stick = default });
            field.Run(1.5f);
            ways[side] = control.Object.Position.X;
        }
        Assert.True(ways[0] < -10f && ways[1] > 10f, $"{ways[0]} and {ways[1]}");
    }

    /// <summary>In the last second the missile cannot follow the manoeuvre. If the manoeuvre is flown earlier, it can.</summary>
    [Theory]
    [InlineData(SAType.LR, 3f, true)]
    [InlineData(SAType.LR, 1f, false)]
    [InlineData(SAType.Up, 1f, false)]
    [InlineData(SAType.Sanke, 1f, false)]
    [InlineData(SAType.Obarrel, 1f, false)]
    [InlineData(SAType.None, 1f, true)]
    public void AWellTimedManoeuvreShakesOffAMissile(SAType type, float secondsBefore, bool hits)
    {
        using var field = new Skirmish();
        InTheAir(field);
        MyPlaneBehaviour plane = field.Player!;
        // 1200 m behind the player, who flies away along Z, so the missile has to catch up.
        UnitWrap enemy = field.AddStill(3, Camps.Red, plane.Object.Position + new Vector3(0f, 0f, -1200f));
        var hunter = (AIPlaneBehaviour)enemy.unitAction;
        hunter.target = plane.Object;
        hunter.Missile();
        float hp = plane.planeProperty.Hp, distance = 0f;
        bool asked = false;
        field.Run(12f, () =>
        {
            if (FightMgr.Inst!.redMissiles is not [var missile, ..])
                return false;
            float before = distance;
            distance = Vector3.Distance(missile.Object.Position, plane.Object.Position);
            // The way gained in the last frame gives the closing speed, and the distance divided
            // by it the time left. At 240 m/s and 1 s, the swipe comes below 240 m. In the first
            // frame `before` is 0, so nothing is triggered.
            if (!asked && before > distance && distance < secondsBefore * (before - distance) / Skirmish.Frame)
            {
                // The plane's own warning must agree: with 1 s left it expects a hit within 1.2 s,
                // with 3 s left it does not.
                Assert.Equal(secondsBefore < 1.2f, plane.Get<SACtrl>()!.WillHitWithin(1.2f));
                // `None` is refused, so that case flies straight on and shows that the missile
                // hits if nothing is done.
                Pilot.FingerSwipe(type);
                asked = true;
            }
            return plane.planeProperty.Hp == hp;
        });
        // Without this, a missile that never came near would pass as one that was shaken off.
        Assert.True(asked);
        Assert.Equal(hits, plane.planeProperty.Hp < hp);
    }

    [Fact]
    public void WhatCannotBeFlownIsRefusedAndCostsNothing()
    {
        using var field = new Skirmish();
        PlayerPlaneCtrl control = InTheAir(field);
        PlaneAttribute own = field.Player!.planeProperty;
        float full = own.Energy, cost = ManeuverActionMgr.Instance.GetByType(SAType.Up)!.energy;
        Assert.False(Pilot.FingerSwipe(SAType.None) || Pilot.FingerSwipe(SAType.SplitS));
        // The same request by message gives no answer, so its refusal shows only in the energy and
        // state checked below.
        Messenger.BroadcastEvent(FightConst.MANOEUVRE_REQUEST, SAType.SplitS);
        TimeEx.PauseGame();
        Assert.False(Pilot.FingerSwipe(SAType.Up));
        TimeEx.ResumeGame();
        Assert.Equal((full, false), (own.Energy, control.IsSA));

        own.Energy = cost;
        // Energy equal to the cost is not enough; there must be more. With 1 above it, the
        // manoeuvre starts and leaves 1.
        Assert.False(Pilot.FingerSwipe(SAType.Up));
        own.Energy = cost + 1f;
        // the plane's four manoeuvres are: left, right, up, back
        Pilot.Obey(Pilot.Orders with { Manoeuvres = Pilot.Orders.Manoeuvres + 1, ManoeuvreSlot = 1 });
        Assert.Equal((SAType.Up, true, 1f), (control.SaType, control.IsSA, own.Energy));
        // Filled up again, so that the next refusal can only come from the manoeuvre that is under
        // way.
        own.Energy = full;
        Assert.False(Pilot.FingerSwipe(SAType.LR), "one at a time");
    }

    /// <summary>
    /// A plane that ends a manoeuvre above the ceiling is flown back by the autopilot. The camera must look at the plane again then, and the manoeuvre must not
    /// push the plane on.
    /// </summary>
    [Fact]
    public void TheViewComesBackAlsoWhenTheAutopilotTakesOver()
    {
        using var field = new Skirmish();
        // `Up` climbs about 230 m, so a start 50 m below the ceiling surely ends above it.
        PlayerPlaneCtrl control = InTheAir(field, height: TerrainFlyRange.maxHeigh - 50f);
        Pilot.FingerSwipe(SAType.Up);
        field.Run(3f, () => !control.Get<PlayerPlaneFlightRange>()!.IsAutoPiloting);
        // The view must still be turned away when the autopilot takes over, or its return would
        // prove nothing.
        Assert.NotEqual(Vector3.Zero, control.CamAero.Angles);
        Vector3 place = control.Object.Position;
        field.Run(0.1f);
        // About 1 means that the plane moves at its own speed. The leap at the end of `Up` would
        // give 2.
        Assert.InRange(Vector3.Distance(place, control.Object.Position) / (0.1f * control.velocity.Length()), 0.9f, 1.2f);
        field.Run(0.4f);
        // The autopilot must still be flying, so that the view has come back under it and not
        // after it.
        Assert.True(control.Get<PlayerPlaneFlightRange>()!.IsAutoPiloting);
        Assert.Equal((Vector3.Zero, Vector3.Zero), (control.CamAero.Position, control.CamAero.Angles));
    }

    /// <summary>However a manoeuvre ends, its effects must be switched off, and the next plane must fly normally.</summary>
    [Theory]
    [InlineData("death")]
    [InlineData("film")]
    [InlineData("another")]
    public void AnInterruptedManoeuvreLeavesNothingBehind(string by)
    {
        using var field = new Skirmish();
        PlayerPlaneCtrl control = InTheAir(field);
        // Holds the last state reported for each effect. One that was never reported has no entry
        // and counts as off.
        var on = new Dictionary<string, bool>();
        Messenger.AddEventListener(FightConst.SA_FORCE_SLOW, now => on["slow"] = now);
        Messenger.AddEventListener(FightConst.SA_AIRFLOW_DETACH, (now, _) => on["air"] = now);
        Messenger.AddEventListener(Constant.MSG_AeroWingCloudEffect, now => on["vapour"] = now);
        Pilot.FingerSwipe(SAType.BF);
        field.Run(2.5f);
        Assert.True(on["slow"] && on["air"]);
        switch (by)
        {
            case "death":
                field.Player!.Damage("", 1e6f, DamageSource.Clear, false);
                field.Run(1f);
                field.AddPlayer(new Vector3(0f, 1500f, 0f));
                field.Run(0.1f);
                // The checks after the switch must look at the new plane, because the old control
                // belongs to the one that was lost.
                control = field.Player!.playerControl;
                break;
            case "film":
                FightMgr.Inst!.isInMovie = true;
                field.Run(0.1f);
                FightMgr.Inst.isInMovie = false;
                break;
            default:
                // Waits for the easing out, since a second manoeuvre is refused before it. The
                // energy is refilled so that the cost of the first cannot refuse it either.
                field.Run(3f, () => !control.SALastStep);
                field.Player!.planeProperty.Energy = 100f;
                Assert.True(Pilot.FingerSwipe(SAType.Up));
                field.Run(2f);
                break;
        }
        Assert.DoesNotContain(true, on.Values);
        Assert.False(control.IsSA || control.SALastStep);
        Assert.Equal((Vector3.Zero, null), (control.CamAero.Position, control.CamAero.Heading));
        Vector3 place = control.Object.Position;
        field.Run(1f);
        Assert.True(Vector3.Distance(place, control.Object.Position) > 100f, "the plane does not fly on");
    }

    /// <summary>
    /// Gives the plane half a second of flight before it is used, so a diving plane is already
    /// below `height` when the test begins.
    /// </summary>
    static PlayerPlaneCtrl InTheAir(Skirmish field, float height = 1500f, float dive = 0f, float frame = Skirmish.Frame)
    {
        field.AddPlayer(new Vector3(0f, height, 0f), pitch: dive);
        field.Run(0.5f, frame: frame);
        return field.Player!.playerControl;
    }

    /// <summary>Flies a manoeuvre until it eases out and the pilot steers again.</summary>
    /// <param name="stick">position of the stick from the start: −1 is left, 1 is right</param>
    static PlayerPlaneCtrl AtTheEndOf(SAType type, Skirmish field, float stick = 0f)
    {
        PlayerPlaneCtrl control = InTheAir(field);
        Pilot.Obey(Pilot.Orders with { Stick = new(stick, 0f) });
        Pilot.FingerSwipe(type);
        // The stick stays where it was put, so the plane is already being steered when the pilot
        // regains control.
        field.Run(8f, () => !control.SALastStep);
        return control;
    }

    /// <summary>
    /// For directions of length 1, a distance of 0.04 is an angle of about 2.3°; for places it is
    /// in metres.
    /// </summary>
    static void Near(Vector3 expected, Vector3 actual, float most, string where) =>
        Assert.True(Vector3.Distance(expected, actual) < most, $"{where}: {actual} instead of {expected}");
}
