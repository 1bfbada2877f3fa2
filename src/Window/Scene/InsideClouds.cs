using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>What a cloud does to the air around the eye: white haze instead of a wall of sprites, and a moment of glare when the
/// sun comes back.</summary>
sealed class InsideClouds
{
    /// <summary>Share of the light that a metre of cloud swallows.</summary>
    const float Density = 0.022f;

    /// <summary>How much brighter the world seems at first, and how many seconds the eye needs.</summary>
    const float Glare = 0.85f, Adapts = 0.9f;

    /// <summary>Shares of a cloud's half length at which the white begins, and from which there is nothing else; clouds are
    /// so much lower than long.</summary>
    const float Begins = 0.95f, Whole = 0.7f, Flat = 1.7f;

    /// <summary>Seconds in which the eye gets used to the white and finds shapes in it, and the share of the white that then goes.</summary>
    const float Finds = 0.35f, Thins = 0.88f;

    float dark, used;
    double before;

    public Air Change(Air air, View view, Camera camera, double now)
    {
        if (camera.Target is not null)
            return air;
        float seconds = (float)(now - before), inside = 0f;
        before = now;
        foreach (CloudAir cloud in view.Clouds)
        {
            Vector3 way = camera.Object.Position - cloud.Object.Position;
            float away = new Vector3(way.X, way.Y * Flat, way.Z).Length() / cloud.Radius;
            inside = MathF.Max(inside, Noise.Step(Begins, Whole, away));
        }
        used += (inside - used) * (1f - MathF.Exp(-seconds / Finds));
        float thinned = Noise.Step(0.35f, 0.9f, used);
        float white = MathF.Max(inside * (1f - Thins * thinned), view.Sky?.Overcast?.WhiteAt(camera.Object.Position.Y) ?? 0f);
        // the eye opens slowly in the grey and closes slowly in the light
        dark += (white - dark) * (1f - MathF.Exp(-seconds / Adapts));
        float glare = 1f + Glare * MathF.Max(0f, dark - white);
        return thinned <= 0f && white <= 0f && glare < 1.002f ? air
            : air with { White = white, Thinned = thinned, HazeDensity = air.HazeDensity + Density * white * white, Glare = glare };
    }
}
