/*
 * Tests bodies against water and ground by height instead of by sweeping shapes. A body is reduced
 * to a few points, its feelers, and the first one to pass down through the surface gives the
 * contact. MeetSkin does this for the path of a body, from From to Centre, while casts use the
 * same helpers for their probes. Water is level at its centre and has no edges; ground is looked
 * up in the collider's Terrain, in coordinates relative to its centre.
 */
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Water and ground are surfaces that collide only from above: submarines lie below the water, vehicles stand partly in the ground, and
/// torpedoes rise through both.</summary>
public sealed partial class Collision
{
    /// <summary>Largest number of points of one shape that are tested against a surface.</summary>
    const int MostFeelers = 10;

    void MeetSkin(int a, int skin)
    {
        ref Body body = ref bodies[a];
        // Goes on only if one of the two is a trigger, the path reaches down to the highest ground
        // beneath it, and someone listens for contacts.
        if (!body.Trigger && !bodies[skin].Trigger || bounds[a].Min.Y > SkinTop(skin, bounds[a].Min, bounds[a].Max)
            || colliders[a]!.Object.ContactListeners + colliders[skin]!.Object.ContactListeners == 0)
            return;
        Span<Vector3> feelers = stackalloc Vector3[MostFeelers];
        int count = Feelers(ShapeFor(body, colliders[a]!.WideFor, skin), feelers);
        Vector3 way = body.Centre - body.From;
        bool below = false;
        // Remains far above 1 when no feeler crosses, so the last test then sees no contact.
        float time = float.MaxValue;
        Vector3 point = default;
        for (int i = 0; i < count; i++)
        {
            Vector3 from = body.From + feelers[i];
            below |= from.Y < SkinHeight(skin, from);
            if (SkinCrossing(skin, from, from + way, out float t) && t < time)
            {
                time = t;
                point = from + way * t;
            }
        }
        if (below)
            (time, point) = (0f, body.From);
        // a body that started below the surface did not hit it from above; it is ignored until it has come out
        if ((below || time <= 1f) && Note(a, skin, out bool enter, silent: below && body.New, comesFromOutside: !below))
            Report(a, skin, enter, time, point, SkinNormal(skin, point));
    }

    static int Feelers(in Body body, Span<Vector3> feelers)
    {
        int count = 0;
        switch (body.Core)
        {
            case Core.Box:
                for (int corner = 0; corner < 8; corner++)
                {
                    // The three bits of corner choose the signs: corner 5 is −X, +Y, −Z.
                    feelers[count++] = body.X * ((corner & 1) == 0 ? body.Half.X : -body.Half.X)
                        + body.Y * ((corner & 2) == 0 ? body.Half.Y : -body.Half.Y)
                        + body.Z * ((corner & 4) == 0 ? body.Half.Z : -body.Half.Z);
                }
                break;
            case Core.Point when body.Round == 0f:
                feelers[count++] = Vector3.Zero;
                break;
            default:
                // A line runs through both ends, giving ten feelers, which is MostFeelers; a round
                // point runs once and gives five.
                for (int end = body.Core == Core.Line ? -1 : 1; end <= 1; end += 2)
                {
                    Vector3 core = body.Core == Core.Line ? body.Z * (body.Half.Z * end) : Vector3.Zero;
                    feelers[count++] = core - Vector3.UnitY * body.Round;
                    feelers[count++] = core + Vector3.UnitX * body.Round;
                    feelers[count++] = core - Vector3.UnitX * body.Round;
                    feelers[count++] = core + Vector3.UnitZ * body.Round;
                    feelers[count++] = core - Vector3.UnitZ * body.Round;
                }
                break;
        }
        return count;
    }

    /// <summary>Greatest height of a surface within a rectangle.</summary>
    float SkinTop(int skin, Vector3 min, Vector3 max)
    {
        Vector3 origin = bodies[skin].Centre;
        // If min.Y is above the highest place of the whole surface, that height already settles
        // the comparison and the search within the rectangle is spared.
        return min.Y > bounds[skin].Max.Y || colliders[skin]!.Terrain is not { } ground ? bounds[skin].Max.Y
            : origin.Y + ground.HighestIn(min.X - origin.X, min.Z - origin.Z, max.X - origin.X, max.Z - origin.Z);
    }

    float SkinHeight(int skin, Vector3 place)
    {
        Vector3 origin = bodies[skin].Centre;
        if (bodies[skin].Core == Core.Water)
            return origin.Y;
        // Outside the ground there is no surface, and negative infinity keeps every place above
        // it.
        return colliders[skin]!.Terrain is { } ground && ground.Covers(place.X - origin.X, place.Z - origin.Z)
            ? origin.Y + ground.HeightAt(place.X - origin.X, place.Z - origin.Z)
            : float.NegativeInfinity;
    }

    Vector3 SkinNormal(int skin, Vector3 place) =>
        bodies[skin].Core == Core.Terrain && colliders[skin]!.Terrain is { } ground
            ? ground.NormalAt(place.X - bodies[skin].Centre.X, place.Z - bodies[skin].Centre.Z)
            : Vector3.UnitY;

    bool SkinCrossing(int skin, Vector3 from, Vector3 to, out float time)
    {
        Vector3 origin = bodies[skin].Centre;
        time = 0f;
        if (bodies[skin].Core == Core.Terrain)
            return colliders[skin]!.Terrain is { } ground && ground.Crossing(from - origin, to - origin, out time);
        // Only a path that starts at or above the water and ends below it counts, so rising bodies
        // pass. It also keeps the divisor below positive: from 3 above to 1 below gives 0.75.
        if (from.Y < origin.Y || to.Y >= origin.Y)
            return false;
        time = (from.Y - origin.Y) / (from.Y - to.Y);
        return true;
    }
}
