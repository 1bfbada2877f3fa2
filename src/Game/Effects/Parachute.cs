/*
 * Builds and moves a pilot who hangs from a parachute. Make puts the model and this component on a
 * new object. From then on everything follows from time: OnEnabled sets it to zero, which lets a
 * pooled object be used again, and OnUpdate derives opening, swing and fall from it. At the end
 * the object goes back to the pool named by Pool, so it has to be spawned from there.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Parachute of a pilot whose plane was lost. It opens after a moment, then sinks and swings.</summary>
public sealed class Parachute : Component
{
    public const string Pool = "POOL_PARACHUTE";

    /// <summary>
    /// Swing is the first amplitude, which fades to about 37% after 8 seconds, from 14 to roughly
    /// 5. SwingSeconds is one full swing to and fro.
    /// </summary>
    const float Opens = 0.7f, Sinks = 6f, Swing = 14f, SwingSeconds = 3.2f;

    /// <summary>Additional speed of the fall until the parachute is open, in metres a second, and seconds until it disappears.</summary>
    const float Falls = 22f, Seconds = 25f;

    float time;

    static Model Canopy => Kit.Once("parachute", () => Kit.Make("Parachute", 4f, m =>
    {
        m.Surface = new Surface(0f, 0.9f);
        // Twelve panels in alternating colours: v = 0.1 gives 1.2, cut to 1, which is odd and
        // therefore pale. The number must match the 12 in Dome, or the colours would not change at
        // the seams.
        m.Patch(6, 24, Dome, (_, _) => new Vector3(0f, 5f, 0f), (_, v) => (int)(v * 12f) % 2 == 0 ? new Vector3(0.95f, 0.32f, 0.08f)
            : new Vector3(0.92f, 0.9f, 0.86f));
        m.Colour = new Vector3(0.3f);
        // Six lines, 60 degrees apart, end just inside the rim, at radius 3.2 against 3.3. Each
        // lies at every second seam, where the cloth does not bulge.
        for (int i = 0; i < 6; i++)
        {
            (float sin, float cos) = MathF.SinCos(i * MathF.Tau / 6f);
            m.Post(new Vector3(0f, 0.9f, 0f), new Vector3(3.2f * cos, 5.6f, 3.2f * sin), 0.025f, 0.025f, 3);
        }
        m.Colour = new Vector3(0.34f, 0.37f, 0.24f);
        m.Box(0f, 0.35f, 0f, 0.21f, 0.32f, 0.13f, 1.2f);
        // Limbs are mirrored by the sign of side. The first two posts share the point at height
        // -0.4, so the leg has no gap at the knee.
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            m.Post(new Vector3(0.11f * side, 0.1f, 0f), new Vector3(0.15f * side, -0.4f, 0.16f), 0.1f, 0.08f, 6);
            m.Post(new Vector3(0.15f * side, -0.4f, 0.16f), new Vector3(0.17f * side, -0.85f, -0.04f), 0.08f, 0.07f, 6);
            m.Post(new Vector3(0.26f * side, 0.62f, 0f), new Vector3(0.3f * side, 1.1f, 0.1f), 0.07f, 0.05f, 6);
        }
        m.Colour = new Vector3(0.85f);
        m.Post(new Vector3(0f, 0.74f, 0f), new Vector3(0f, 1.04f, 0f), 0.15f, 0.12f, 8);
    }));

    public static SceneObject Make()
    {
        SceneObject made = new("Pilot");
        Canopy.Place(made);
        made.Add<Parachute>();
        return made;
    }

    /// <summary>
    /// Here u runs from the rim (0, height 5.6) to the top (1, height 7.7), and v once around.
    /// </summary>
    static Vector3 Dome(float u, float v)
    {
        (float sin, float cos) = MathF.SinCos(u * MathF.PI / 2f);
        // the cloth bulges between its seams
        float wide = 3.3f * cos * (1f + 0.05f * MathF.Abs(MathF.Sin(v * 12f * MathF.PI)));
        return new Vector3(wide * MathF.Cos(v * MathF.Tau), 5.6f + 2.1f * sin, wide * MathF.Sin(v * MathF.Tau));
    }

    protected override void OnEnabled() => time = 0f;

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        // After 0.35 seconds open is 0.5, which gives a width of 0.44, a height of 0.8 and a fall
        // of 17 metres a second.
        float open = Smooth.Clamp01(time / Opens), swing = Swing * MathF.Exp(-time / 8f) * MathF.Sin(time * MathF.Tau / SwingSeconds);
        float wide = 0.25f + 0.75f * open * open;
        Object.LocalScale = new Vector3(wide, 0.6f + 0.4f * open, wide) * SeenSize.At(Object.Position);
        Object.LocalRotation = Space.Euler(swing, time * 12f, swing * 0.6f);
        Vector3 here = Object.Position += (World.View.Wind - Vector3.UnitY * (Sinks + Falls * (1f - open))) * Clock.Delta;
        // Ground below height 0 or missing terrain counts as 0, so the pilot also disappears at
        // that level.
        if (time > Seconds || here.Y < MathF.Max(0f, World.View.Terrain?.Surface?.HeightAt(here.X, here.Z) ?? 0f))
            ObjectPoolMgr.Instance.Unspawn(Pool, Object);
    }
}
