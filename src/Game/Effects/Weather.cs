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

    /// <summary>Shreds of cloud that hang in the air ahead and rush past: without them nothing near tells how fast one flies.</summary>
    public static SceneObject Shreds() => Ahead("Shreds", new ParticleKind
    {
        Shape = SpeckShape.Mist, Rate = 3f, Life = (4.5f, 6f), Size = (9f, 24f), Growth = 1.15f, Area = new Vector3(190f, 85f, 90f),
        Colour = new Vector3(0.92f, 0.95f, 1f), Cover = 0.8f, FadeIn = 0.3f, Fading = 0.3f, Spin = 0.05f,
    }, 620f);

    static SceneObject Ahead(string name, ParticleKind kind, float metres = 22f)
    {
        var made = new SceneObject(name);
        new SceneObject("Air", made) { LocalPosition = new Vector3(0f, 0f, metres) }.Add(new ParticleSystem(kind, looping: true));
        return made;
    }
}
