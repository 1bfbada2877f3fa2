/*
 * Counts the time since the crate was enabled, keeps the canopy hidden at first, then unfolds it
 * by scaling.
 */
using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Opens the parachute of a crate when the crate is clear of its plane.</summary>
public sealed class DropCanopy : Component
{
    const float ClearAfter = 1.2f, Opens = 0.6f, Folded = 0.1f;

    float time;

    public required SceneObject Canopy { get; init; }

    protected override void OnEnabled()
    {
        // Starts over at each enabling, so a reused crate drops with a hidden canopy again.
        time = 0f;
        Canopy.Active = false;
    }

    protected override void OnUpdate()
    {
        time += Clock.Delta;
        if (time < ClearAfter)
            return;
        // After 1.5 seconds open is 0.5, which gives a width of 0.325 and a height of 0.8.
        float open = Smooth.Clamp01((time - ClearAfter) / Opens), wide = Smooth.Lerp(Folded, 1f, open * open);
        Canopy.Active = true;
        Canopy.LocalScale = new Vector3(wide, Smooth.Lerp(0.6f, 1f, open), wide);
    }
}
