/*
 * Builds the same random scene as colliders of the engine and as shapes of Jitter2 and compares
 * what both find. One test moves bodies and compares contacts pass by pass, the other compares
 * rays, box casts and balls among bodies at rest. Make creates both forms of a body from one size,
 * Touch and CompareBoxCast ask Jitter2, and Witness collects the engine's contacts. The scene
 * hangs on the seed and on the order of the random draws, so one more draw changes everything
 * after it.
 */
using System.Numerics;
using Jitter2.Collision;
using Jitter2.Collision.Shapes;
using Jitter2.LinearMath;

namespace Saltwing.Engine.Tests;

/// <summary>Compares the contacts in a random battle with those that another library finds.</summary>
public sealed class SecondOpinionTests : IDisposable
{
    /// <summary>
    /// The movers come first in the list of bodies: an index below Movers moves in each pass, the
    /// rest stand still.
    /// </summary>
    const int Movers = 150, Buildings = 60, Passes = 40;
    const float Area = 100f;

    readonly World world = new(new WorldOptions { AssetFolder = Path.GetTempPath(), Seed = 7 });

    public void Dispose() => world.Dispose();

    /// <summary>
    /// Reach is the whole diagonal of the size, more than the distance from the centre to the
    /// farthest point, so it can rule out pairs but not lose one. From and Way hold the start and
    /// the movement of the current pass. For a building Way stays zero.
    /// </summary>
    sealed class Body(Collider collider, RigidBodyShape shape, float reach)
    {
        public readonly Collider Collider = collider;
        public readonly RigidBodyShape Shape = shape;
        public readonly float Reach = reach;
        public Vector3 From, Way;
    }

    sealed class Witness(HashSet<(int, int)> seen) : Component
    {
        protected internal override void OnContactEnter(in Contact contact) => See(contact.Other);

        protected internal override void OnContactStay(in Contact contact) => See(contact.Other);

        /// <summary>
        /// Both sides of a contact may report it. With the smaller id first they give the same
        /// pair, and the set keeps it once.
        /// </summary>
        void See(Collider other) =>
            seen.Add((Math.Min(Object.Id, other.Object.Id), Math.Max(Object.Id, other.Object.Id)));
    }

    Vector3 Anywhere() => world.Chance.InSphere() * Area;

    Body Make(bool long_, HashSet<(int, int)> seen)
    {
        var thing = new SceneObject("thing") { Position = Anywhere(), Rotation = Space.Euler(world.Chance.InSphere() * 360f) };
        // Adding one keeps each side at 1 or more, since the random part cannot be negative.
        Vector3 size = long_ ? new Vector3(8, 12, 60) : Vector3.Abs(world.Chance.InSphere()) * 20f + Vector3.One;
        int kind = world.Chance.Range(0, 4);
        (ColliderShape form, RigidBodyShape twin) = kind switch
        {
            0 => (ColliderShape.Sphere, (RigidBodyShape)new SphereShape(size.X / 2)),
            1 => (ColliderShape.Capsule, new CapsuleShape(size.X / 2, size.Y)),
            _ => (ColliderShape.Box, new BoxShape(size.X, size.Y, size.Z)),
        };
        // The twin has only a radius, so the collider gets the same width on all three sides.
        if (form == ColliderShape.Sphere)
            size = new Vector3(size.X);
        // The length of the twin is that of its straight middle part, without the round ends,
        // while the collider's height includes them. For a size of 8 by 12 the radius is 4 and the
        // height 12 + 8 = 20.
        if (form == ColliderShape.Capsule)
            size = new Vector3(size.X, size.Y + size.X, size.X);
        Collider collider = thing.Add(new Collider { Shape = form, Size = size });
        thing.Add(new Witness(seen));
        return new Body(collider, twin, size.Length()) { From = thing.Position };
    }

    static JVector J(Vector3 v) => new(v.X, v.Y, v.Z);

    static JQuaternion J(Quaternion q) => new(q.X, q.Y, q.Z, q.W);

    /// <summary>
    /// Treats a as standing at zero and gives b the difference of both ways. The rotations are
    /// those set for this pass and hold for the whole way. Pairs too far apart for their reach and
    /// way are sorted out first, which spares the costly tests.
    /// </summary>
    static bool Touch(Body a, Body b)
    {
        Vector3 apart = b.From - a.From, way = b.Way - a.Way;
        float reach = a.Reach + b.Reach + way.Length();
        if (apart.LengthSquared() > reach * reach)
            return false;
        JQuaternion turnA = J(a.Collider.Object.Rotation), turnB = J(b.Collider.Object.Rotation);
        // The overlap covers pairs that touch at the start, the sweep those that meet later. A
        // time of 1 is the end of the way, so a later meeting does not belong to this pass.
        return NarrowPhase.Overlap(a.Shape, b.Shape, turnA, turnB, JVector.Zero, J(apart))
            || NarrowPhase.Sweep(a.Shape, b.Shape, turnA, turnB, JVector.Zero, J(apart), JVector.Zero, J(way),
                out _, out _, out _, out float time) && time <= 1f;
    }

    [Fact]
    public void BothSeeTheSameContacts()
    {
        var seen = new HashSet<(int, int)>();
        var bodies = new List<Body>();
        for (int i = 0; i < Movers + Buildings; i++)
            bodies.Add(Make(i % 10 == 0, seen));
        for (int i = 0; i < Movers; i += 3)
            bodies[i].Collider.Projectile = true;
        // Fixes the starting places, so that the first compared pass has a way to measure.
        world.Collision.Pass();
        int contacts = 0, differences = 0;
        for (int pass = 0; pass < Passes; pass++)
        {
            for (int i = 0; i < Movers; i++)
            {
                SceneObject thing = bodies[i].Collider.Object;
                bodies[i].From = thing.Position;
                // A body that has left the area is set to a new place without Jump. That counts as
                // a long flight for both sides, since Way is taken from the same two places.
                thing.SetPose(thing.Position.Length() > Area ? Anywhere() : thing.Position + world.Chance.InSphere() * 60f,
                    Space.Euler(world.Chance.InSphere() * 360f));
                bodies[i].Way = thing.Position - bodies[i].From;
            }
            seen.Clear();
            world.Collision.Pass();
            for (int i = 0; i < bodies.Count; i++)
            {
                for (int k = i + 1; k < bodies.Count; k++)
                {
                    // As k is greater than i, both are buildings here. Neither moves, so the pair
                    // is not compared.
                    if (i >= Movers)
                        continue;
                    // Witness puts the smaller id first, so this lookup relies on ids that grow in
                    // the order in which the bodies were made.
                    bool ours = seen.Contains((bodies[i].Collider.Object.Id, bodies[k].Collider.Object.Id));
                    // Two projectiles are not expected to meet, whatever their shapes do.
                    bool theirs = !(bodies[i].Collider.Projectile && bodies[k].Collider.Projectile) && Touch(bodies[i], bodies[k]);
                    contacts += theirs ? 1 : 0;
                    differences += ours != theirs ? 1 : 0;
                }
            }
        }
        Assert.True(contacts > 5000, $"only {contacts} contacts");
        // contacts that overlap by less than a thousandth of a unit may differ
        Assert.True(differences <= contacts / 5000, $"{differences} of {contacts} contacts differ");
    }

    [Fact]
    public void BothSeeTheSameAlongRaysAndInBalls()
    {
        var bodies = new List<Body>();
        for (int i = 0; i < 200; i++)
            bodies.Add(Make(i % 5 == 0, []));
        // Has room for more than the 200 bodies, so a full array cannot cut the result short.
        var found = new Collider[300];
        int hits = 0, inside = 0;
        for (int i = 0; i < 1200; i++)
        {
            Vector3 from = Anywhere() * 2f, way = Anywhere() * 3f;
            // Measured as a part of the way, where 1 means that nothing was hit. A hit at 0 is
            // left out below, so a body in which the ray begins does not count.
            float nearest = 1f;
            foreach (Body b in bodies)
            {
                JQuaternion turn = J(b.Collider.Object.Rotation);
                if (NarrowPhase.RayCast(b.Shape, turn, J(b.Collider.Object.Position), J(from), J(way), out float t, out _)
                    && t > 0f && t < nearest)
                    nearest = t;
            }
            bool hit = world.Collision.Line(from, from + way, -1, out Hit what);
            Assert.Equal(nearest < 1f, hit);
            if (hit)
            {
                hits++;
                Assert.Equal(nearest * way.Length(), what.Distance, 0.02f);
                Assert.Equal(what.Distance, Vector3.Distance(from, what.Point), 0.02f);
            }
            CompareBoxCast(bodies, from, way);
            var ball = new SphereShape(20f);
            int count = world.Collision.Overlap(from, 20f, -1, found);
            inside += count;
            // Ids are sorted on both sides, because the order in which bodies are found does not
            // matter.
            Assert.Equal(bodies.Where(b => NarrowPhase.Overlap(ball, b.Shape, JQuaternion.Identity,
                    J(b.Collider.Object.Rotation), JVector.Zero, J(b.Collider.Object.Position - from)))
                .Select(b => b.Collider.Object.Id).Order(), found.Take(count).Select(c => c.Object.Id).Order());
        }
        // Guards against a scene so empty that the comparisons would prove nothing.
        Assert.True(hits > 100 && inside > 100, $"{hits} rays hit, {inside} things in balls");
    }

    void CompareBoxCast(List<Body> bodies, Vector3 from, Vector3 way)
    {
        var half = new Vector3(6, 3, 10);
        Quaternion turn = Space.Look(way);
        // The engine takes half sides, Jitter2 whole ones.
        var box = new BoxShape(half.X * 2, half.Y * 2, half.Z * 2);
        float nearest = float.PositiveInfinity;
        foreach (Body b in bodies)
        {
            JQuaternion other = J(b.Collider.Object.Rotation);
            JVector apart = J(b.Collider.Object.Position - from);
            // Bodies that the box already overlaps at its start are passed over, and the engine
            // must do the same. Infinity remains when nothing else lies on the way.
            if (!NarrowPhase.Overlap(box, b.Shape, J(turn), other, JVector.Zero, apart)
                && NarrowPhase.Sweep(box, b.Shape, J(turn), other, JVector.Zero, apart, J(way), JVector.Zero,
                    out _, out _, out _, out float time) && time <= 1f)
                nearest = MathF.Min(nearest, time * way.Length());
        }
        bool hit = world.Collision.BoxCast(from, half, turn, way, way.Length(), -1, out Hit what);
        Assert.Equal(float.IsFinite(nearest), hit);
        if (hit)
            Assert.Equal(nearest, what.Distance, 0.05f);
    }
}
