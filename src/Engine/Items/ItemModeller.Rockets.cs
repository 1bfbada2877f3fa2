/*
 * Builds rockets, missiles and bombs along z, from the tail at 0 to the nose, and holds the
 * helpers that the gun parts share: the finishes, In, Near and Round. Body and Blunt store their
 * radius, and Band, Ring, Fins and Name place their parts by it, so those words have to follow the
 * body they belong to. Nose reads tip and eye, which therefore have to be set before the body.
 * Turned makes the round surfaces from a profile. The whole description runs once per level of
 * detail, and Near tells the two runs apart.
 */
using System.Numerics;

namespace Saltwing.Engine;

/// <summary>Rockets, missiles and bombs.</summary>
sealed partial class ItemModeller
{
    /// <summary>
    /// Each finish pairs a colour with a Surface, given as metal and then rough.
    /// </summary>
    static readonly (Vector3 Colour, Surface Surface)
        steel = (new(0.40f, 0.41f, 0.43f), new(0.8f, 0.36f)), brass = (new(0.80f, 0.60f, 0.27f), new(0.85f, 0.3f)),
        copper = (new(0.52f, 0.28f, 0.17f), new(0.6f, 0.35f)), dark = (new(0.09f, 0.095f, 0.10f), new(0.1f, 0.55f)), shadow = (new(0.02f), new(0f, 0.95f));

    bool Near => builder.Detail >= 1f;

    /// <summary>Runs an action with another colour and surface, then restores the old ones.</summary>
    void In((Vector3 Colour, Surface Surface) finish, Action add)
    {
        // Callers work out a finish such as builder.Colour * 0.8f before the swap, so it is based
        // on the current paint; inside the action, builder.Colour is already the new colour. The
        // sheet width set by "worn" stays in force.
        var before = (builder.Colour, builder.Surface);
        (builder.Colour, builder.Surface) = finish;
        add();
        (builder.Colour, builder.Surface) = before;
    }

    void Body(float length, float thick, float nose)
    {
        // Has to be set before the rings below, which take their size from this field.
        radius = thick;
        // The nose is part of the length. "body 3 0.1 0.5" puts the shoulder at 2.5 and the nozzle
        // at 0.07, where the hull begins with radius 0.09.
        float shoulder = length - nose, nozzle = thick * 0.7f;
        Turned([(nozzle, thick * 0.9f), (nozzle * 1.6f, thick), (shoulder, thick)]);
        // The nozzle reaches from the tail to slightly inside the hull, which closes the seam
        // between them.
        In(steel, () => builder.Tube(Origin + Vector3.UnitZ * (nozzle * 1.1f), Origin, thick * 0.82f, thick * 0.62f, thick * 1.2f, Near ? 20 : 8));
        Nose(shoulder, nose, thick);
        if (!Near)
            return;
        // details: rings between the sections, cable ducts along the sides, and two lugs for the launch rail
        Vector3 paint = builder.Colour;
        foreach (float share in (ReadOnlySpan<float>)[0.36f, 0.64f, 0.985f])
            In((paint * 0.72f, builder.Surface), () => Ring(shoulder * share, thick * 0.16f, 1.012f));
        In((paint * 0.86f, builder.Surface), () =>
        {
            foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
                builder.Box(Origin + new Vector3(side * thick, 0f, shoulder * 0.47f), new(thick * 0.13f, thick * 0.16f, shoulder * 0.24f));
        });
        In(steel, () =>
        {
            foreach (float share in (ReadOnlySpan<float>)[0.42f, 0.7f])
                builder.Box(Origin + new Vector3(0f, thick * 1.04f, shoulder * share), new(thick * 0.22f, thick * 0.12f, thick * 0.5f));
        });
    }

    /// <summary>Adds a pointed nose, or a collar with a round window when the item has a seeker.</summary>
    void Nose(float shoulder, float length, float thick)
    {
        // The outline is a quarter ellipse, slimmed towards the tip by "point". At u 0 it has the
        // full width and meets the body; with width 0.1 and point 0.12, u 0.6 gives 0.1 * 0.8 *
        // 0.928 = 0.074. Max keeps a rounding error at u 1 from giving the root of a negative
        // number.
        void Cap(float from, float long_, float wide, float point) => builder.Patch(7, Around,
            (u, v) => Origin + Round(v, wide * MathF.Sqrt(MathF.Max(0, 1 - u * u)) * (1 - point * u)) + Vector3.UnitZ * (from + long_ * u),
            (u, _) => Origin + Vector3.UnitZ * (from + long_ * u * 0.9f));
        if (eye is not { } pane)
        {
            In((tip, builder.Surface), () => Cap(shoulder, length, thick, 0.12f));
            return;
        }
        // The collar leaves room for the window, so that both together fill about the same length
        // as a pointed nose.
        float glass = thick * 0.62f, collar = length - glass * 0.9f;
        In((tip, builder.Surface), () => Turned([(shoulder, thick), (shoulder + collar * 0.55f, thick * 0.9f), (shoulder + collar, glass * 1.1f)]));
        In(steel, () => Turned([(shoulder + collar, glass * 1.12f), (shoulder + collar + glass * 0.1f, glass * 1.02f)]));
        In((pane, new Surface(1f, 0.07f)), () => Cap(shoulder + collar + glass * 0.08f, glass * 0.9f, glass, 0f));
    }

    void Blunt(float length, float thick, float tail)
    {
        radius = thick;
        // A cone widens over the tail length, a cylinder runs up to one radius before the end, and
        // a half sphere fills the rest. With length 1 and radius 0.15 the sphere starts at 0.85.
        Turned([(0, thick * 0.42f), (tail, thick)]);
        Turned([(tail, thick), (length - thick, thick)]);
        builder.Disc(Origin, -Vector3.UnitZ, thick * 0.42f, Around);
        builder.Patch(8, Around,
            (u, v) => Origin + Round(v, thick * MathF.Cos(u * MathF.PI / 2)) + Vector3.UnitZ * (length - thick + thick * MathF.Sin(u * MathF.PI / 2)),
            (_, _) => Origin + Vector3.UnitZ * (length - thick));
    }

    /// <summary>
    /// At 1.016 radii a band lies above the rings of the body (1.012) and above lettering (1.014),
    /// and so covers both.
    /// </summary>
    void Band(float z, float width, Vector3 colour) => In((colour, builder.Surface), () => Ring(z, width, 1.016f));

    void Ring(float z, float width, float share) => Turned([(z, radius * share), (z + width, radius * share)]);

    /// <summary>Adds a round body with straight pieces between the points of a profile (position and radius). Lettering on its skin reads from the
    /// nose on.</summary>
    void Turned((float Z, float Radius)[] profile)
    {
        for (int i = 0; i + 1 < profile.Length; i++)
        {
            // The pair is swapped, so u runs from the nose end of each piece to its tail end. This
            // gives lettering on the skin its direction, and it relies on profiles listed with
            // rising z.
            var (b, a) = (profile[i], profile[i + 1]);
            Vector3 Middle(float u) => Origin + Vector3.UnitZ * (a.Z + (b.Z - a.Z) * u);
            builder.Patch(1, Around, (u, v) => Middle(u) + Round(v, a.Radius + (b.Radius - a.Radius) * u), (u, _) => Middle(u));
        }
    }

    /// <summary>Adds fins, each with a mount, a steel edge and the bolt that it turns on.</summary>
    void Fins(float z, float chord, float span, float sweep, int count)
    {
        const float Thick = 0.02f, Edge = 0.006f;
        for (int i = 0; i < count; i++)
        {
            // The first fin stands at 45 degrees, so four of them form an X.
            var (sin, cos) = MathF.SinCos(MathF.PI / 4 + i * MathF.Tau / count);
            Vector3 outward = new(cos, sin, 0), up = new(-sin, cos, 0);
            Vector3 At(float away, float along) => Origin + outward * away + Vector3.UnitZ * along;
            // The root starts at 0.9 radii, inside the body, so that no gap shows on the curved
            // hull. Sweep moves only the front corner of the tip back: chord 0.3 and sweep 0.2
            // leave a tip 0.1 long, with a straight rear edge.
            builder.Foil(
                [
                    new Station(At(radius * 0.9f, z + chord), At(radius * 0.9f, z), Thick),
                    new Station(At(radius + span, z + chord - sweep), At(radius + span, z), Thick / 2)
                ], up, 4);
            if (!Near)
                continue;
            In(steel, () =>
            {
                builder.Post(At(radius * 0.98f, z + chord), At(radius + span, z + chord - sweep), Edge, Edge, 5);
                // The bolt crosses the hull at 42% of the chord and ends at 16% of the span.
                builder.Post(At(radius * 0.9f, z + chord * 0.42f), At(radius + span * 0.16f, z + chord * 0.42f), Thick * 1.1f, Thick * 0.8f, 10);
            });
            In((builder.Colour * 0.8f, builder.Surface), () =>
                builder.Post(At(radius * 0.99f, z - Edge), At(radius * 0.99f, z + chord + Edge), Thick * 0.9f, Thick * 0.9f, 8));
        }
    }

    /// <summary>Adds a name on both sides. As on planes, it reads towards the nose on the right side and towards the tail on the left.</summary>
    void Name(string text, float z, float height) => In((dark.Colour, new Surface(0f, 0.85f)), () =>
    {
        foreach (float side in (ReadOnlySpan<float>)[-1f, 1f])
        {
            // Both sides cover the same stretch of z. On the left the text starts at its front end
            // and runs back, because side * x is negative there.
            float start = side < 0f ? z + text.Length * height * Stencil.Step : z;
            builder.Write(text, height, (x, y) =>
            {
                // Height is turned into an angle by dividing by the radius, so letters keep their
                // size as they wrap around the hull. The 0.62 radians lift their middle about 36
                // degrees above the side.
                var (sin, cos) = MathF.SinCos((y - height * 0.5f) / radius + 0.62f);
                return Origin + new Vector3(side * cos * radius * 1.014f, sin * radius * 1.014f, start + side * x);
            }, Origin + Vector3.UnitZ * z);
        }
    });

    static Vector3 Round(float turn, float radius)
    {
        // Turn is a share of a full circle: 0 points to the right, 0.25 up.
        var (sin, cos) = MathF.SinCos(turn * MathF.Tau);
        return new Vector3(cos, sin, 0) * radius;
    }
}
