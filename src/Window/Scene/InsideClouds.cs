using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Window;

/// <summary>Changes the air around a camera inside a cloud: white haze takes the place of many sprites, and there is a moment of glare when the sun
/// returns.</summary>
sealed class InsideClouds
{
    /// <summary>Share of the light that one metre of cloud absorbs.</summary>
    const float Density = 0.022f;

    /// <summary>Additional brightness right after leaving a cloud, and the seconds in which it falls to a third.</summary>
    const float Glare = 0.85f, Adapts = 0.9f;

    /// <summary>Distances from the centre at which the white begins and at which it is complete, as shares of the cloud's radius, and the ratio of
    /// the cloud's length to its height.</summary>
    const float Begins = 0.95f, Whole = 0.7f, Flat = 1.7f;

    /// <summary>Seconds after which a player can see shapes in the cloud, and the share of the white that then disappears.</summary>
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
        // brightness adapts slowly inside the cloud and after leaving it
        dark += (white - dark) * (1f - MathF.Exp(-seconds / Adapts));
        float glare = 1f + Glare * MathF.Max(0f, dark - white);
        return thinned <= 0f && white <= 0f && glare < 1.002f ? air
            : air with { White = white, Thinned = thinned, HazeDensity = air.HazeDensity + Density * white * white, Glare = glare };
    }
}
