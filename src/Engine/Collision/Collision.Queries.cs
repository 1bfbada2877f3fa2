/*
 * Answers ray, line, box, chain and sphere queries from the bodies, bounds and grid of the world.
 * Refresh has to run first in each query, because colliders that moved wait in the stale list
 * until then. Rays, lines and box casts all end in Cast, which tests the skins (water and ground,
 * kept out of the grid), then the grid cells along the way, and keeps the nearest hit in a Search.
 * A collider can lie in several cells, so Cast and Overlap raise the shared search counter and
 * stamp it on the bounds they have looked at.
 */
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Queries against the current state of the world. Masks hold one bit per layer. Colliders that contain the start of a ray or cast are
/// skipped, and so are those of the ignored object.</summary>
public sealed partial class Collision
{
    /// <summary>Number of segments of a chain that are first tested together, by one common box.</summary>
    const int Stretch = 32;

    /// <summary>First hit along a direction.</summary>
    public bool Ray(Vector3 from, Vector3 direction, float length, int mask, out Hit hit, SceneObject? ignore = null) =>
        Cast(Dot, from, Space.Normal(direction) * length, mask, out hit, ignore);

    /// <summary>First hit between two points.</summary>
    public bool Line(Vector3 from, Vector3 to, int mask, out Hit hit, SceneObject? ignore = null) =>
        Cast(Dot, from, to - from, mask, out hit, ignore);

    /// <summary>First hit of a box that moves along a direction.</summary>
    /// <param name="wideFor">selects the targets that meet the whole box; all others only meet its centre</param>
    public bool BoxCast(Vector3 centre, Vector3 half, Quaternion rotation, Vector3 direction, float length, int mask,
        out Hit hit, SceneObject? ignore = null, Func<SceneObject, bool>? wideFor = null)
    {
        var box = new Body();
        box.Form(ColliderShape.Box, half * 2f, rotation);
        return Cast(box, centre, Space.Normal(direction) * length, mask, out hit, ignore, wideFor);
    }

    /// <summary>Tests a line of many points, such as the path of a falling supply drop. Returns the index of the first segment that hits, or −1.</summary>
    public int Chain(ReadOnlySpan<Vector3> points, int mask, out Hit hit, SceneObject? ignore = null)
    {
        // AnythingIn reads bounds and grid directly, so moved colliders must be placed before it
        // runs.
        Refresh();
        // Neighbouring stretches share one point, so no segment is lost: 70 points give segments
        // 0–31, 32–63 and 64–68. Fewer than two points give no segment, and the result is −1.
        for (int start = 0; start + 1 < points.Length; start += Stretch)
        {
            int end = Math.Min(start + Stretch, points.Length - 1);
            Vector3 min = points[start], max = min;
            for (int i = start + 1; i <= end; i++)
            {
                min = Vector3.Min(min, points[i]);
                max = Vector3.Max(max, points[i]);
            }
            // A box that meets nothing rules out the whole stretch. The ignored object is not
            // considered here, so a positive answer only means that the segments need their own
            // tests.
            if (!AnythingIn(min, max, mask))
                continue;
            for (int i = start; i < end; i++)
            {
                if (Line(points[i], points[i + 1], mask, out hit, ignore))
                    return i;
            }
        }
        hit = default;
        return -1;
    }

    /// <summary>Finds all colliders that touch a sphere, except ground and water. Returns their number, at most the length of the buffer.</summary>
    public int Overlap(Vector3 centre, float radius, int mask, Span<Collider> found)
    {
        Refresh();
        var ball = new Body { Core = Core.Point, Round = radius, Reach = radius };
        Bounds box = Around(centre - new Vector3(radius), centre + new Vector3(radius));
        int count = 0, now = ++search;
        for (int z = Grid.Cell(box.Min.Z); z <= Grid.Cell(box.Max.Z); z++)
        {
            for (int x = Grid.Cell(box.Min.X); x <= Grid.Cell(box.Max.X); x++)
            {
                if ((grid.Layers(x, z) & mask) == 0)
                    continue;
                // Once the buffer is full the rest is left out, by the order of the cells and not
                // by distance.
                for (int e = grid.First(x, z); e >= 0 && count < found.Length; e = grid[e].Next)
                {
                    int slot = grid[e].Slot;
                    ref Bounds other = ref bounds[slot];
                    if (other.Search == now || (other.Layer & mask) == 0 || !other.Touches(box))
                        continue;
                    other.Search = now;
                    ref Body body = ref bodies[slot];
                    // Between measures from core to core, so both roundings count: a radius of 2
                    // and a Round of 0.5 touch up to a distance of 2.5.
                    if (Gap.Between(ball, body, centre - body.Centre, out _) <= radius + body.Round)
                        found[count++] = colliders[slot]!;
                }
            }
        }
        return count;
    }

    static readonly Body Dot = new() { Core = Core.Point };

    static Bounds Around(Vector3 min, Vector3 max) => new() { Min = min, Max = max };

    bool AnythingIn(Vector3 min, Vector3 max, int mask)
    {
        for (int i = 0; i < skins.Count; i++)
        {
            // Skins are not in the grid and have only the top of their bounds set, so height alone
            // decides.
            if ((bounds[skins[i]].Layer & mask) != 0 && min.Y <= SkinTop(skins[i], min, max))
                return true;
        }
        Bounds box = Around(min, max);
        for (int z = Grid.Cell(min.Z); z <= Grid.Cell(max.Z); z++)
        {
            for (int x = Grid.Cell(min.X); x <= Grid.Cell(max.X); x++)
            {
                if ((grid.Layers(x, z) & mask) == 0)
                    continue;
                for (int e = grid.First(x, z); e >= 0; e = grid[e].Next)
                {
                    ref Bounds other = ref bounds[grid[e].Slot];
                    if ((other.Layer & mask) != 0 && other.Touches(box))
                        return true;
                }
            }
        }
        return false;
    }

    /// <summary>Nearest hit found so far.</summary>
    ref struct Search
    {
        /// <summary>
        /// Share of the whole way and not a distance: 0 is the start, 1 the end.
        /// </summary>
        public float Time;
        public int Slot;
        public Vector3 Normal, Point;
    }

    bool Cast(in Body probe, Vector3 from, Vector3 way, int mask, out Hit hit, SceneObject? ignore, Func<SceneObject, bool>? wideFor = null)
    {
        Refresh();
        var best = new Search { Time = float.MaxValue, Slot = -1 };
        // Skins go first: a hit on one lowers best.Time, which shortens the walk through the grid
        // below.
        for (int i = 0; i < skins.Count; i++)
        {
            if ((bounds[skins[i]].Layer & mask) != 0)
                CastAtSkin(ref best, ShapeFor(probe, wideFor, skins[i]), skins[i], from, way, ignore);
        }
        Vector3 extent = probe.Extent;
        int now = ++search, toward = way.X < 0f ? -1 : 1;
        // Widened by the extent at both ends, so that columns reached only by the edge of the
        // probe are included.
        int x = Grid.Cell(from.X - extent.X * toward), last = Grid.Cell(from.X + way.X + extent.X * toward);
        for (; ; x += toward)
        {
            // share of the way on which the probe is over this column of the grid
            float enter = 0f, leave = MathF.Min(1f, best.Time);
            if (MathF.Abs(way.X) > 1e-6f)
            {
                // For a column from 20 to 30, a start at 5, a way of 50 and an extent of 1, a is
                // 0.28 and b is 0.52. Moving towards negative X swaps their order, hence the Min
                // and Max.
                float a = (Grid.Begin(x) - extent.X - from.X) / way.X, b = (Grid.End(x) + extent.X - from.X) / way.X;
                enter = MathF.Max(enter, MathF.Min(a, b));
                leave = MathF.Min(leave, MathF.Max(a, b));
            }
            if (enter <= leave)
            {
                float z0 = from.Z + way.Z * enter, z1 = from.Z + way.Z * leave;
                int end = Grid.Cell(MathF.Max(z0, z1) + extent.Z);
                for (int z = Grid.Cell(MathF.Min(z0, z1) - extent.Z); z <= end; z++)
                {
                    if ((grid.Layers(x, z) & mask) != 0)
                        CastInCell(ref best, probe, grid.First(x, z), from, way, mask, now, ignore, wideFor);
                }
            }
            // Later columns are entered no sooner than this one, so once the entry lies behind the
            // best hit nothing nearer can follow.
            if (x == last || enter > best.Time)
                break;
        }
        if (best.Slot < 0)
        {
            hit = default;
            return false;
        }
        hit = new Hit(colliders[best.Slot]!, way.Length() * best.Time, best.Point, best.Normal);
        return true;
    }

    void CastInCell(ref Search best, in Body probe, int entry, Vector3 from, Vector3 way, int mask, int now,
        SceneObject? ignore, Func<SceneObject, bool>? wideFor)
    {
        for (; entry >= 0; entry = grid[entry].Next)
        {
            int slot = grid[entry].Slot;
            ref Bounds other = ref bounds[slot];
            if (other.Search == now || (other.Layer & mask) == 0)
                continue;
            // Stamped before the sweep, which covers the whole way and not just this cell: a miss
            // here would be a miss from the next cell too.
            other.Search = now;
            ref Body body = ref bodies[slot];
            Vector3 apart = from - body.Centre;
            ref readonly Body shape = ref ShapeFor(probe, wideFor, slot);
            // On equal times the earlier find stays. Belongs comes last, as it climbs the parents
            // and matters only for a hit that would win.
            if (!Sweep.Test(shape, body, apart, way, out float time, out Vector3 normal)
                || time < 0f || time >= best.Time || Belongs(slot, ignore))
                continue;
            // Relative to the centre of the body in both cases. A probe without reach touches at
            // its own place on the path; for others Touch approximates the point between the two
            // shapes.
            Vector3 touch = shape.Reach == 0f ? apart + way * time : Gap.Touch(shape, body, apart + way * time);
            best = new Search { Time = time, Slot = slot, Normal = normal, Point = body.Centre + touch };
        }
    }

    /// <summary>
    /// Treats the probe as separate points that travel the same way; the first to cross the surface
    /// gives the time and the point of contact.
    /// </summary>
    void CastAtSkin(ref Search best, in Body probe, int skin, Vector3 from, Vector3 way, SceneObject? ignore)
    {
        if (Belongs(skin, ignore))
            return;
        Span<Vector3> feelers = stackalloc Vector3[MostFeelers];
        int count = Feelers(probe, feelers);
        for (int i = 0; i < count; i++)
        {
            Vector3 start = from + feelers[i];
            if (!SkinCrossing(skin, start, start + way, out float time) || time >= best.Time)
                continue;
            Vector3 point = start + way * time;
            best = new Search { Time = time, Slot = skin, Normal = SkinNormal(skin, point), Point = point };
        }
    }

    /// <summary>
    /// Climbs from the collider's object through its parents, so ignoring an object also ignores
    /// the colliders of its descendants.
    /// </summary>
    bool Belongs(int slot, SceneObject? ignored)
    {
        if (ignored is null)
            return false;
        for (SceneObject? o = colliders[slot]!.Object; o is not null; o = o.Parent)
        {
            if (o == ignored)
                return true;
        }
        return false;
    }
}
