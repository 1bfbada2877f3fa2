using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Weather effects in the air around the camera. They must be its children.</summary>
public static class Weather
{
    /// <summary>Creates rain, which comes from ahead because the plane is fast.</summary>
    public static SceneObject Rain() => Ahead("Rain", new ParticleKind
    {
        Shape = SpeckShape.Streak, Rate = 1100f, Life = 0.45f, Size = (0.012f, 0.026f), Follows = true, Area = new Vector3(17f, 10f, 8f),
        Push = new Vector3(0f, -13f, -62f), Colour = new Vector3(0.125f, 0.138f, 0.15f), Stretch = 0.045f, FadeIn = 0.2f,
    });

    /// <summary>Creates grains and streaks of sand in the wind.</summary>
    public static SceneObject Sand() => Ahead("Sand", new ParticleKind
    {
        Shape = SpeckShape.Streak, Rate = 240f, Life = 0.45f, Size = (0.015f, 0.05f), Follows = true, Area = new Vector3(15f, 8f, 6f), Speed = (0f, 5f),
        Push = new Vector3(16f, -3f, -58f), Colour = new Vector3(0.16f, 0.115f, 0.07f), Stretch = 0.035f, FadeIn = 0.2f,
    });

    /// <summary>Creates dust on the lens. The camera decides how dense it is.</summary>
    public static SceneObject Gust()
    {
        var made = new SceneObject("Gust");
        for (int i = 0; i < 6; i++)
        {
            new SceneObject("Dust", made) { LocalPosition = new Vector3(i % 3 * 4.2f - 4.2f, i / 3 * 3f - 1.5f, 5f + 0.3f * i) }
                .Add(new Billboard { Shape = SpeckShape.Mist, Size = 5.5f, Ball = i, Turn = i * 67f });
        }
        return made;
    }

    /// <summary>Creates small lights that drift past and go out.</summary>
    public static SceneObject Fireflies() => Ahead("Fireflies", new ParticleKind
    {
        Shape = SpeckShape.Glow, Rate = 26f, Life = (0.9f, 1.6f), Size = (0.05f, 0.10f), Follows = true, Area = new Vector3(9f, 5f, 4f), Speed = (0.3f, 1.2f),
        Push = new Vector3(0f, 0.2f, -11f), Colour = new Vector3(1.1f, 1.5f, 0.45f), FadeIn = 0.3f,
    });

    /// <summary>Creates shreds of vapour that rush past, because without anything near the player cannot see how fast the plane is.</summary>
    public static SceneObject Shreds() => Ahead("Shreds", new ParticleKind
    {
        Shape = SpeckShape.Streak, Rate = 6f, Life = (3.6f, 5f), Size = (0.5f, 1.8f), Area = new Vector3(150f, 80f, 90f), Speed = (0f, 7f),
        Push = new Vector3(0f, 0f, -40f),
        Colour = new Vector3(0.022f, 0.024f, 0.027f), Stretch = 1.7f, FadeIn = 0.35f, Fading = 0.3f,
    }, 560f);

    static SceneObject Ahead(string name, ParticleKind kind, float metres = 22f)
    {
        var made = new SceneObject(name);
        new SceneObject("Air", made) { LocalPosition = new Vector3(0f, 0f, metres) }.Add(new ParticleSystem(kind, looping: true));
        return made;
    }
}
