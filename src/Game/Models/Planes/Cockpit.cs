/*
 * Builds what is seen through the canopy, with all places derived from the plan's canopy rings.
 * Add lofts the frames, takes the pilot's eyes from the highest ring, and sets desk and display
 * relative to them. Figure then places seat and pilot as offsets from the eyes, so a changed
 * canopy moves everything together. The mesh builder keeps the finish chosen with In until the
 * next call of In, so the order of calls decides the colours.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Models;

/// <summary>Inside of the cockpit: frames, instruments, seat and pilot.</summary>
static class Cockpit
{
    static readonly Finish Suit = Finish.Plain(0.30f, 0.36f, 0.30f, 0.8f), Straps = Finish.Plain(0.62f, 0.57f, 0.42f, 0.7f),
    Helmet = Finish.Plain(0.90f, 0.91f, 0.90f, 0.32f),
        Stripe = Finish.Plain(0.80f, 0.16f, 0.11f, 0.4f), Visor = new(new Vector3(0.10f, 0.11f, 0.13f), new Surface(0.7f, 0.08f)),
        Mask = Finish.Plain(0.12f, 0.13f, 0.14f, 0.7f),
        Seat = Finish.Plain(0.16f, 0.18f, 0.19f, 0.7f), Headrest = Finish.Plain(0.42f, 0.12f, 0.09f, 0.7f), Screen = Finish.Lamp(0.30f, 0.85f, 0.62f, 1.2f);

    public static void Add(MeshBuilder m, PlanePlan plan)
    {
        Ring[] glass = plan.Canopy;
        m.In(Finish.Frame);
        // Each frame is a strip of 9 cm between two bands that follow the canopy.
        foreach (float z in plan.Frames)
            m.Loft([PlaneShapes.Band(glass, z), PlaneShapes.Band(glass, z - 0.09f)], 1, 24);

        // the pilot sits where the canopy is highest
        Ring high = glass.MaxBy(r => r.Top);
        // For a ring at z = 5.6 with y = 0.56 and top 0.58, the eyes lie at 0.56 + 0.58 * 0.6 =
        // 0.908 and z = 5.7.
        float eyes = high.Y + high.Top * 0.60f, place = high.Z + 0.1f;
        Figure(m, new Vector3(0f, eyes, place));
        // instruments with lit displays, and the glass of the head-up display
        float desk = place + 0.86f, top = eyes - 0.26f;
        // The desk stays 26 cm or more below the eyes, which keeps the view ahead free.
        m.In(Seat).Box(new Vector3(0f, top - 0.14f, desk + 0.16f), new Vector3(0.31f, 0.16f, 0.26f), 0.8f, 0.85f);
        m.In(Screen).Face(new(-0.2f, top - 0.16f, desk - 0.115f), new(0.2f, top - 0.16f, desk - 0.115f), new(0.18f, top - 0.04f, desk - 0.085f),
            new(-0.18f, top - 0.04f, desk - 0.085f), new(0f, top, desk + 1f));
        m.In(Finish.Frame).Post(new(-0.09f, top, desk + 0.1f), new(-0.09f, top + 0.15f, desk + 0.02f), 0.008f, 0.008f, 6);
        m.Post(new(0.09f, top, desk + 0.1f), new(0.09f, top + 0.15f, desk + 0.02f), 0.008f, 0.008f, 6);
    }

    /// <param name="eyes">position of the pilot's eyes; the pilot looks along z</param>
    static void Figure(MeshBuilder m, Vector3 eyes)
    {
        void Ball(Finish finish, Vector3 at, Vector3 size, int faces = 12)
        {
            var rings = new Ring[9];
            for (int i = 0; i < rings.Length; i++)
            {
                // Sine and cosine turn nine rings into an ellipsoid, from its front end to its
                // back. The minimum keeps the end rings from shrinking to a point.
                float angle = MathF.PI * i / (rings.Length - 1), wide = MathF.Max(0.004f, MathF.Sin(angle));
                rings[i] = new Ring(eyes.Z + at.Z + size.Z * MathF.Cos(angle), at.X, eyes.Y + at.Y, size.X * wide, size.Y * wide, size.Y * wide);
            }
            m.In(finish).Loft(rings, 8, faces);
        }

        m.In(Seat).Box(eyes + new Vector3(0f, -0.26f, -0.36f), new Vector3(0.2f, 0.42f, 0.07f), 0.85f);
        m.In(Headrest).Box(eyes + new Vector3(0f, 0.03f, -0.27f), new Vector3(0.12f, 0.1f, 0.04f));
        Ball(Suit, new(0f, -0.42f, -0.1f), new(0.24f, 0.24f, 0.17f));
        Ball(Suit, new(0.21f, -0.36f, -0.06f), new(0.09f, 0.12f, 0.1f));
        Ball(Suit, new(-0.21f, -0.36f, -0.06f), new(0.09f, 0.12f, 0.1f));
        m.In(Straps).Box(eyes + new Vector3(0.09f, -0.32f, 0.05f), new Vector3(0.022f, 0.12f, 0.02f));
        // Still uses the finish of the straps.
        m.Box(eyes + new Vector3(-0.09f, -0.32f, 0.05f), new Vector3(0.022f, 0.12f, 0.02f));
        Ball(Helmet, new(0f, 0.04f, -0.03f), new(0.137f, 0.148f, 0.165f), 18);
        // Narrower than the helmet but about 12 mm higher at the top, so it shows as a stripe.
        Ball(Stripe, new(0f, 0.055f, -0.035f), new(0.03f, 0.145f, 0.167f));
        // Reaches 22 mm further forward than the helmet, or it would be hidden inside.
        Ball(Visor, new(0f, 0.015f, 0.045f), new(0.118f, 0.075f, 0.112f));
        Ball(Mask, new(0f, -0.085f, 0.07f), new(0.062f, 0.062f, 0.085f));
        m.In(Mask).Post(eyes + new Vector3(0f, -0.12f, 0.12f), eyes + new Vector3(0.11f, -0.36f, 0.08f), 0.022f, 0.022f, 8);
    }
}
