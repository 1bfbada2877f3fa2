/*
 * Makes the parts of a plane that are separate from its fixed mesh: control surfaces, air brake,
 * propellers, wheels and named points. Moving and AirBrake go through Hang, which draws each part
 * in the plane's coordinates and stores it with its hinge and axis in the shared list of moving
 * parts. Build reads that list later and shifts each mesh to its hinge, so both must have run
 * before. Points and Wheels return finished models and leave the list alone.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

sealed partial class PlaneBuilder
{
    static readonly Finish Primer = Finish.Plain(0.86f, 0.85f, 0.78f, 0.6f);

    /// <summary>Adds the control surfaces. Each turns around its own x axis, which lies along its hinge.</summary>
    void Moving()
    {
        WingPlan wing = plan.Wing;
        var (from, to) = wing.Aileron;
        // A plan without ailerons has the default range 0 to 0 and skips this.
        if (to > from)
        {
            // small gaps on both sides, so that the surface can move
            Station[] cut = wing.Cut(from + 0.01f, to - 0.01f);
            // The hinge line joins the points at 76% of the chord at both ends of the cut. The
            // surface starts a little earlier, at 0.76 - 0.0125 = 0.7475, and is thinner, so its
            // front edge stays hidden in the fixed wing, which ends at 0.76.
            Hang(PlaneParts.AileronLeft, PlaneParts.AileronRight, Vector3.Lerp(cut[0].Front, cut[0].Back, WingPlan.Hinge),
                Vector3.Lerp(cut[^1].Front, cut[^1].Back, WingPlan.Hinge), m =>
                    m.Foil(WingPlan.Thinner(cut), Vector3.UnitY, 3, from: WingPlan.Hinge - WingPlan.Overlap / 2f));
        }
        foreach (Nozzle n in plan.Nozzles)
        {
            // A nozzle beside the middle is built twice with X negated, not through the mirroring
            // Hang, because petals have no left and right names: all of them share one.
            foreach (Nozzle each in n.X > 0f ? [n, n with { X = -n.X }] : (Nozzle[])[n])
            {
                Hang(PlaneParts.Petals, new Vector3(each.X, each.Y, each.Z), Vector3.UnitX, m => PlaneShapes.NozzlePetals(m, each));
                // Angles count from the top. Each flap spans 15 degrees to either side, so these
                // cover 50 to 80 and 90 to 120 degrees on both flanks and leave top and bottom
                // free.
                foreach (float turn in (ReadOnlySpan<float>)[-105f, -65f, 65f, 105f])
                {
                    (float sin, float cos) = MathF.SinCos(turn * Space.ToRadians);
                    Ring front = each.At(PlaneShapes.FlapFront, 1f);
                    // The hinge lies on the nozzle's surface at the flap's front edge. The axis is
                    // the tangent there: at 0 degrees it would be the x axis, at 90 it points
                    // straight down.
                    Hang(PlaneParts.Ejector, new Vector3(each.X + sin * front.Width, each.Y + cos * front.Width, front.Z), new Vector3(cos, -sin, 0f),
                        m => PlaneShapes.EjectorFlap(m, each, turn));
                }
            }
        }
        Whole(plan.Tail, PlaneParts.ElevatorLeft, PlaneParts.ElevatorRight);
        Whole(plan.Canard, PlaneParts.CanardLeft, PlaneParts.CanardRight);
        if (plan.Fin is not { } fin)
            return;
        Station foot = fin.Stations[0], top = fin.Stations[^1];
        // Foot and top are joined at 70% of their chords, so the rudder's axis follows both the
        // lean and the sweep of the fin.
        Vector3 low = Vector3.Lerp(foot.Front, foot.Back, FinPlan.Hinge), high = Vector3.Lerp(top.Front, top.Back, FinPlan.Hinge);
        void Rudder(MeshBuilder m) => m.Foil(WingPlan.Thinner(fin.Stations), fin.Side, 3, from: FinPlan.Hinge - WingPlan.Overlap / 2f);
        if (fin.X > 0f)
            Hang(PlaneParts.RudderLeft, PlaneParts.RudderRight, low, high, Rudder, skinPlan.Fin);
        else
            Hang(PlaneParts.RudderMiddle, low, high - low, Rudder, skinPlan.Fin);
    }

    /// <summary>Adds the air brake: a flap behind the canopy that opens against the wind. The pilot's camera sees its inside, which has ribs and
    /// a bright primer.</summary>
    void AirBrake()
    {
        const float Gap = 0.35f, Length = 1.5f, HalfWidth = 0.4f, Thickness = 0.03f, Rim = 0.06f, Rib = 0.02f;
        float front = plan.Canopy[^1].Z - Gap, back = front - Length;
        // Z falls towards the back, so the larger value is the one further forward: the flap ends
        // at least 0.35 m before a middle fin. Paired fins leave the back free and need no limit.
        if (plan.Fin is { X: 0f } fin)
            back = MathF.Max(back, fin.Rows[0].Front + Gap);
        Station At(float x) => new(new Vector3(x, Spine(front), front), new Vector3(x, Spine(back), back), Thickness);
        // Cuts a strip out of the flap between two shares of its length and lowers it by the
        // depth.
        Station Inside(float x, float from, float to, float depth)
        {
            Station whole = At(x);
            Vector3 down = Vector3.UnitY * depth;
            return new(Vector3.Lerp(whole.Front, whole.Back, from) - down, Vector3.Lerp(whole.Front, whole.Back, to) - down, Thickness);
        }

        Hang(PlaneParts.AirBrake, At(0f).Front, Vector3.UnitX, m =>
        {
            m.Foil([At(-HalfWidth), At(HalfWidth)], Vector3.UnitY, 4);
            // The primer plate lies 0.03 below the flap and is 0.06 narrower on each side, so that
            // it doesn't show from above; the ribs lie another 0.03 lower.
            m.In(Primer).Foil([Inside(Rim - HalfWidth, 0.05f, 0.95f, Thickness), Inside(HalfWidth - Rim, 0.05f, 0.95f, Thickness)], Vector3.UnitY, 4);
            m.In(Finish.Frame);
            foreach (float at in (ReadOnlySpan<float>)[0.28f, 0.5f, 0.72f])
                m.Foil([Inside(Rim - HalfWidth, at - Rib, at + Rib, Thickness * 2f), Inside(HalfWidth - Rim, at - Rib, at + Rib, Thickness * 2f)],
                    Vector3.UnitY, 2);
        });
    }

    /// <summary>Height of the plane's back at a position along its length.</summary>
    float Spine(float z)
    {
        Ring ring = Ring.At(plan.Body, z);
        return ring.Y + ring.Top;
    }

    void Whole(WingPlan? small, string left, string right)
    {
        if (small is null)
            return;
        Station root = small.At(small.Rows[0].X);
        // The axle is level and ignores the sweep. For a root from -6.6 to -9.3 it lies at -6.6 -
        // 0.55 * 2.7 = -8.085.
        Vector3 axle = Vector3.Lerp(root.Front, root.Back, 0.55f);
        Hang(left, right, axle, axle + Vector3.UnitX, m => m.Foil(small.Stations, Vector3.UnitY, 6));
    }

    /// <summary>Adds a part to both sides.</summary>
    void Hang(string left, string right, Vector3 hinge, Vector3 end, Action<MeshBuilder> add, Func<Vector3, Vector2>? map = null)
    {
        // Takes a second point on the hinge line, where the other overload takes a direction. The
        // geometry is that of the right side, and the action runs twice, once for each mesh.
        Vector3 axis = end - hinge;
        Hang(right, hinge, axis, add, map);
        MeshBuilder mirrored = Start();
        if (map is not null)
            mirrored.SkinMap = map;
        mirrored.In(Finish.Painted).OnOtherSide(() => add(mirrored));
        // axes of level hinges point to the right on both sides, those of upright ones up, so that the same angle has the same effect
        Vector3 other = axis with { X = -axis.X };
        // A level axis (4, -0.2, -3) becomes (4, 0.2, 3) on the left, while an upright one (0.4,
        // 3, -4) becomes (-0.4, 3, -4).
        moving.Add((left, hinge with { X = -hinge.X }, MathF.Abs(axis.Y) > MathF.Abs(axis.X) ? other : -other, mirrored));
    }

    void Hang(string name, Vector3 hinge, Vector3 axis, Action<MeshBuilder> add, Func<Vector3, Vector2>? map = null)
    {
        MeshBuilder m = Start();
        if (map is not null)
            m.SkinMap = map;
        add(m.In(Finish.Painted));
        moving.Add((name, hinge, axis, m));
    }

    IEnumerable<Model> Points()
    {
        Ring nose = plan.Body[0];
        Station tip = plan.Wing.At(plan.Wing.Tip);
        // Missile points depend on the span, not on the plan's stores. With a wing from 0.8 to
        // 7.2, hang is 0.8 + 6.4 * 0.35 = 3.04 and outer is 3.04 + 4.16 * 0.4 = 4.704.
        float hang = plan.Wing.Rows[0].X + (plan.Wing.Tip - plan.Wing.Rows[0].X) * 0.35f, outer = hang + (plan.Wing.Tip - hang) * 0.4f;
        Vector3 Below(float x, int side)
        {
            Station s = plan.Wing.At(x);
            return new Vector3(x * side, s.Front.Y - 0.5f, (s.Front.Z + s.Back.Z) / 2f);
        }

        yield return Model.Point(PlaneParts.Nose, new Vector3(0f, nose.Y, nose.Z));
        yield return Model.Point(PlaneParts.Muzzle, plan.Muzzle);
        yield return Model.Point(PlaneParts.MissileLeft, Below(hang, -1));
        yield return Model.Point(PlaneParts.MissileRight, Below(hang, 1));
        yield return Model.Point(PlaneParts.Special(1, 'A'), Below(outer, -1));
        yield return Model.Point(PlaneParts.Special(1, 'B'), Below(outer, 1));
        yield return Model.Point(PlaneParts.Special(2, 'A'), Below(hang * 0.8f, -1));
        yield return Model.Point(PlaneParts.Special(2, 'B'), Below(hang * 0.8f, 1));
        yield return Model.Point(PlaneParts.ChainMissile, new Vector3(0f, -1.1f, 0f));
        yield return Model.Point(PlaneParts.EffectFront, new Vector3(0f, 0.6f, 1f));
        yield return Model.Point(PlaneParts.EffectBack, new Vector3(0f, 0.3f, -4f));
        yield return Model.Point(PlaneParts.HitPoint, Vector3.Zero);
        yield return Model.Point(PlaneParts.WingTipLeft, tip.Back with { X = -tip.Back.X - 0.1f });
        yield return Model.Point(PlaneParts.WingTipRight, tip.Back with { X = tip.Back.X + 0.1f });
        foreach (Nozzle n in plan.Nozzles)
        {
            // end of the petals
            Vector3 place = new(n.X, n.Y, n.At(1.45f, 1f).Z);
            if (n.X > 0f)
            {
                yield return Burner(PlaneParts.NozzleRight, place, n.Radius);
                yield return Burner(PlaneParts.NozzleLeft, place with { X = -n.X }, n.Radius);
            }
            else
            {
                yield return Burner(PlaneParts.NozzleMiddle, place, n.Radius);
            }
        }
        foreach (Propeller p in plan.Propellers)
        {
            // Unlike nozzles, propellers have no case for the middle, so their X must not be 0.
            yield return Spinner(p, 1);
            yield return Spinner(p, -1);
        }
    }

    /// <summary>
    /// The model is shared between planes, so the flame is created only when Equip runs, a new one
    /// for each object.
    /// </summary>
    static Model Burner(string name, Vector3 place, float radius) => new(name)
    {
        Position = place,
        Equip = o => o.Add(new Flame { Radius = radius, Length = radius * 7.5f }),
    };

    Model Spinner(Propeller p, int side)
    {
        var m = new MeshBuilder();
        m.In(Finish.Frame).Loft([Ring.Round(0.6f, 0f, 0f, 0.02f), Ring.Round(0.3f, 0f, 0f, 0.2f), Ring.Round(-0.1f, 0f, 0f, 0.27f)], 4, 10);
        for (int blade = 0; blade < 4; blade++)
        {
            (float sin, float cos) = MathF.SinCos(blade * MathF.PI / 2f);
            // The z share of 0.5 tilts the blade against its disc. Blades start at 0.2 m, inside
            // the hub, so that no gap shows.
            Vector3 way = new(cos, sin, 0f), across = new Vector3(-sin, cos, 0.5f) * 0.16f;
            m.Foil([new Station(way * 0.2f + across, way * 0.2f - across, 0.03f),
                new Station(way * p.Radius + across * 0.6f, way * p.Radius - across * 0.6f, 0.01f)],
                Vector3.UnitZ, 2);
        }
        return Part(PlaneParts.Propeller, new Vector3(p.X * side, p.Y, p.Z), m.Build());
    }

    /// <summary>
    /// Legs reach from the wing's height down to the wheel, such as 0.42 + 1.65 = 2.07 m.
    /// Everything hangs below one parent, so that the wheels can be left out or hidden as a whole.
    /// The bays are drawn in the plane's coordinates and therefore sit at zero.
    /// </summary>
    Model Wheels()
    {
        Mesh main = PlaneWheel.Leg(plan.Wing.Height - plan.MainWheel.Y, 0.42f, 0.27f, twin: false);
        var bays = new MeshBuilder();
        PlaneWheel.Bay(bays, plan, plan.NoseWheel, 0.27f, 0.85f);
        bays.OnBothSides(() => PlaneWheel.Bay(bays, plan, plan.MainWheel, 0.3f, 0.75f));
        return new Model(PlaneParts.Wheels)
        {
            Parts =
            [
                Part("NoseWheel", plan.NoseWheel, PlaneWheel.Leg(plan.Wing.Height - plan.NoseWheel.Y, 0.31f, 0.15f, twin: true)),
                Part("WheelRight", plan.MainWheel, main),
                Part("WheelLeft", plan.MainWheel with { X = -plan.MainWheel.X }, main),
                Part("Bays", Vector3.Zero, bays.Build()),
            ],
        };
    }
}
