/*
 * Builds the scene objects for effects on planes, and the burning wreck of one. Each call returns
 * a new object, whose root the caller can place freely. WingCloud, AirFlow and Shield consist of
 * looping particle systems, which do not end by themselves, while Wreck joins a model with a trail
 * of fire.
 */
using System.Numerics;
using Saltwing.Engine;
using Saltwing.Game.Models;

namespace Saltwing.Game.Effects;

/// <summary>Effects that planes carry.</summary>
public static class PlaneEffects
{
    /// <summary>Clouds over both wings in hard turns.</summary>
    public static SceneObject WingCloud()
    {
        var made = new SceneObject("WingCloud");
        foreach (int side in (ReadOnlySpan<int>)[-1, 1])
        {
            var wing = new SceneObject("Cloud", made) { LocalPosition = new Vector3(side * 2.4f, 0.3f, 0f) };
            wing.Add(new ParticleSystem(Trails.WingCloud(5f), looping: true));
        }
        return made;
    }

    /// <summary>Air that rushes past.</summary>
    public static SceneObject AirFlow()
    {
        var made = new SceneObject("AirFlow");
        // The streaks begin 18 metres ahead, on a child, so that moving the root keeps this
        // distance.
        new SceneObject("Streaks", made) { LocalPosition = new Vector3(0f, 0f, 18f) }.Add(new ParticleSystem(Trails.AirFlow(), looping: true));
        return made;
    }

    /// <summary>A shell of light where the shield is hit.</summary>
    public static SceneObject Shield()
    {
        var made = new SceneObject("Shield");
        // With 45 particles a second that live about 0.35 seconds, roughly 16 are visible at a
        // time.
        made.Add(new ParticleSystem(new ParticleKind
        {
            Shape = SpeckShape.Glow, Rate = 45f, Life = (0.25f, 0.45f), Size = (0.5f, 1.1f), Radius = 7f, Shell = 0.05f, Follows = true,
            Colour = new Vector3(0.10f, 0.42f, 0.62f), FadeIn = 0.2f,
        }, looping: true));
        return made;
    }

    public static SceneObject Wreck()
    {
        SceneObject made = Vehicles.Wreck.Place();
        // The trail keeps its local pose under the wreck and so moves and turns with it.
        Trails.Burning(3f).SetParent(made, keepWorldPose: false);
        return made;
    }
}
