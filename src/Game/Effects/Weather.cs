using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>What flies through the air around the eye. Hang it on the camera.</summary>
public static class Weather
{
    /// <summary>Rain that a fast plane meets from the front.</summary>
    public static SceneObject Rain() => Ahead("Rain", new ParticleKind
    {
        Shape = SpeckShape.Streak, Rate = 420f, Life = 0.4f, Size = 0.02f, Follows = true, Area = new Vector3(13f, 8f, 5f),
        Push = new Vector3(0f, -9f, -62f), Colour = new Vector3(0.10f, 0.11f, 0.12f), Stretch = 0.03f, FadeIn = 0.15f,
    });

    /// <summary>Small lights that drift by and go out.</summary>
    public static SceneObject Fireflies() => Ahead("Fireflies", new ParticleKind
    {
        Shape = SpeckShape.Glow, Rate = 26f, Life = (0.9f, 1.6f), Size = (0.05f, 0.10f), Follows = true, Area = new Vector3(9f, 5f, 4f), Speed = (0.3f, 1.2f),
        Push = new Vector3(0f, 0.2f, -11f), Colour = new Vector3(1.1f, 1.5f, 0.45f), FadeIn = 0.3f,
    });

    static SceneObject Ahead(string name, ParticleKind kind)
    {
        var made = new SceneObject(name);
        new SceneObject("Air", made) { LocalPosition = new Vector3(0f, 0f, 22f) }.Add(new ParticleSystem(kind, looping: true));
        return made;
    }
}
