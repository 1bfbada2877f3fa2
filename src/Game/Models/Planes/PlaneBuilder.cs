/*
 * Turns a plan and a skin into a finished model, with one builder for each plane because the list
 * of moving parts fills up during the work. Build draws the fixed near mesh, collects the moving
 * parts, shades them together and only then adds the air brake. A second, simpler mesh follows for
 * the distance, which also contains control surfaces and canopy. At the end the moving parts are
 * put on mounts at their hinges and joined with points, wheels and glass.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Builds the model of a plane from its plan: one mesh for the fixed parts, one for each moving part, and named points.</summary>
sealed partial class PlaneBuilder
{
    /// <summary>Distance in metres from which on the simpler mesh is drawn, and its level of detail.</summary>
    const float FarDistance = 120f, FarDetail = 0.3f;

    const float ShadeReach = 2.6f;

    readonly PlanePlan plan;
    readonly Material material, glass;
    readonly SkinPlan skinPlan;
    /// <summary>
    /// Meshes in here stay in the plane's coordinates until Build moves them to their hinges.
    /// </summary>
    readonly List<(string Name, Vector3 Hinge, Vector3 Axis, MeshBuilder Mesh)> moving = [];

    PlaneBuilder(PlanePlan plan, Skin skin)
    {
        this.plan = plan;
        material = new Material(plan.Name) { Skin = skin };
        glass = new Material("glass") { SeeThrough = true };
        skinPlan = new SkinPlan(plan);
    }

    public static Model Build(PlanePlan plan, Skin skin) => new PlaneBuilder(plan, skin).Build();

    Model Build()
    {
        MeshBuilder body = Start();
        Fixed(body, 1f);
        Moving();
        // Must come after Moving, which fills the list, and before SeenFrom, while body and parts
        // still share one coordinate system.
        MeshBuilder.ContactShade(ShadeReach, 40, [body, .. moving.Select(p => p.Mesh)]);
        // added after the contact shadows, because the flap lies flat on the back and a shadow around it would look like dirt
        AirBrake();
        MeshBuilder far = Start();
        Fixed(far, FarDetail);
        far.ContactShade(ShadeReach, 16);

        var parts = new List<Model>(Points());
        foreach (var (name, hinge, axis, mesh) in moving)
        {
            // the mount has the angle of the hinge, so that the part itself only turns around x
            Quaternion slant = Space.Between(Vector3.UnitX, axis);
            // The mesh is converted with the same hinge and slant that place the mount, so the two
            // cancel out and the part at rest sits where it was drawn. Changing only one of them
            // would displace it.
            parts.Add(new Model(name + "Mount")
            {
                Position = hinge,
                Angles = Space.ToEuler(slant),
                Parts = [Part(name, Vector3.Zero, mesh.SeenFrom(hinge, slant).Build())],
            });
        }
        parts.Add(Wheels());
        parts.Add(Glass());
        return new Model(plan.Name)
        {
            Mesh = body.Build(),
            FarMesh = far.Build(),
            FarDistance = FarDistance,
            Material = material,
            Shadowed = true,
            Parts = parts,
        };
    }

    MeshBuilder Start() => new() { SkinMap = skinPlan.Above };

    /// <summary>Creates the canopy. It is a separate part, because it is transparent.</summary>
    Model Glass()
    {
        var m = new MeshBuilder();
        PlaneShapes.Glass(m, plan, 1f);
        // The far mesh is empty because Fixed puts the canopy into the plane's own far mesh.
        return new Model("Glass") { Mesh = m.Build(), FarMesh = Mesh.Empty, FarDistance = FarDistance, Material = glass };
    }

    /// <summary>
    /// Parts draw nothing from 120 m on. Control surfaces and petals are then in the far mesh of
    /// the plane; wheels and propellers are not.
    /// </summary>
    Model Part(string name, Vector3 place, Mesh mesh) => new(name)
    {
        Position = place,
        Mesh = mesh,
        FarMesh = Mesh.Empty,
        FarDistance = FarDistance,
        Material = material,
        Shadowed = true,
    };

    /// <param name="detail">below 1 for a distant plane, whose mesh contains the moving parts, too</param>
    void Fixed(MeshBuilder m, float detail)
    {
        bool near = detail >= 1f;
        // The skin map is state of the mesh builder, so it has to be set before the shapes it
        // applies to and put back afterwards.
        m.SkinMap = skinPlan.Body;
        m.In(Finish.Painted).Loft(plan.Body, near ? 54 : 16, near ? 36 : 12);
        if (near)
            Cockpit.Add(m, plan);
        else
            PlaneShapes.Glass(m, plan, detail);
        foreach (Pod pod in plan.Pods)
        {
            m.SkinMap = p => skinPlan.Housing(pod, p);
            // The first ring alone decides whether the pod is mirrored.
            Twice(m, pod.Rings[0].X, () => PlaneShapes.Pod(m, pod, detail));
        }
        m.SkinMap = skinPlan.Above;
        foreach (Nozzle nozzle in plan.Nozzles)
            Twice(m, nozzle.X, () => PlaneShapes.Nozzle(m, nozzle, detail));
        Wings(m, near);
        Fin(m, near);
        if (plan.GunRadius > 0f && near)
            m.In(Finish.Gun).Post(plan.Muzzle - Vector3.UnitZ * 2.4f, plan.Muzzle, plan.GunRadius, plan.GunRadius * 0.9f, 12);
        m.OnBothSides(() => Stores(m, near));
    }

    void Wings(MeshBuilder m, bool near)
    {
        WingPlan wing = plan.Wing;
        // A distant wing gets the range 0 to 0 and is therefore drawn in one piece, ailerons
        // included.
        var (from, to) = near ? wing.Aileron : default;
        m.In(Finish.Painted).OnBothSides(() =>
        {
            int chord = near ? 8 : 3;
            if (to > from)
            {
                // With an aileron from 2.4 to 6.5 on a wing from 0.8 to 7.2, the full chord runs
                // from 0.8 to 2.425 and from 6.475 to 7.2. Between 2.4 and 6.5 the wing stops at
                // the hinge and leaves room for the aileron.
                m.Foil(wing.Cut(wing.Rows[0].X, from + WingPlan.Overlap), Vector3.UnitY, chord);
                m.Foil(wing.Cut(from, to), Vector3.UnitY, chord, to: WingPlan.Hinge);
                m.Foil(wing.Cut(to - WingPlan.Overlap, wing.Tip), Vector3.UnitY, chord);
            }
            else
            {
                m.Foil(wing.Stations, Vector3.UnitY, chord);
            }
            // Nearby, Moving makes these as separate parts; drawing them here as well would leave
            // a second, rigid copy.
            if (!near && plan.Tail is { } tail)
                m.Foil(tail.Stations, Vector3.UnitY, 3);
            if (!near && plan.Canard is { } canard)
                m.Foil(canard.Stations, Vector3.UnitY, 3);
        });
    }

    void Fin(MeshBuilder m, bool near)
    {
        if (plan.Fin is not { } fin)
            return;
        m.SkinMap = skinPlan.Fin;
        m.In(Finish.Painted);
        // The near fin stops at the rudder's hinge, the distant one includes the rudder.
        Twice(m, fin.X, () => m.Foil(fin.Stations, fin.Side, near ? 7 : 3, to: near ? FinPlan.Hinge : 1f));
        m.SkinMap = skinPlan.Above;
    }

    void Stores(MeshBuilder m, bool near)
    {
        foreach (var (x, tip) in plan.Stores)
        {
            // Follows the slope of the wing: at 3.1 m with height 0.42 and rise -0.055 it is
            // 0.3045, which puts the missile at -0.1955. Only the right side is computed, as the
            // caller mirrors it.
            float y = plan.Wing.At(x).Front.Y;
            if (near)
                m.In(Finish.Rail).Box(new Vector3(x, y - 0.22f, tip - 2.2f), new Vector3(0.05f, 0.18f, 0.9f));
            Missile(x, y - 0.50f, tip, 3.7f, 0.11f);
        }
        if (!plan.TipMissiles)
            return;
        Station end = plan.Wing.At(plan.Wing.Tip);
        if (near)
            m.In(Finish.Rail).Rod(end.Front.X + 0.03f, end.Front.Y, end.Front.Z + 0.9f, end.Back.Z - 0.5f, 0.07f);
        Missile(end.Front.X + 0.18f, end.Front.Y, end.Front.Z + 2.1f, 3.8f, 0.075f);

        void Missile(float x, float y, float tip, float length, float radius)
        {
            // The distant missile is a four-sided post without fins, twice as wide at its back.
            if (near)
                PlaneShapes.Missile(m, x, y, tip, length, radius);
            else
                m.In(Finish.White).Post(new Vector3(x, y, tip - length), new Vector3(x, y, tip), radius * 2f, radius, 4);
        }
    }

    static void Twice(MeshBuilder m, float x, Action add)
    {
        // Plans give paired parts with a positive X; at 0 the part is added once, since mirroring
        // would double it.
        if (x > 0f)
            m.OnBothSides(add);
        else
            add();
    }
}
