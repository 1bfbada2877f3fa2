using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Everything that bursts. An explosion plays whenever its object appears and is over after some seconds.</summary>
public static class Explosions
{
    static readonly Vector3 FlakSmoke = new(0.11f, 0.105f, 0.11f);

    /// <summary>A ball of fire in the air, with burning pieces flying off.</summary>
    public static SceneObject Air(float radius, int pieces = 5)
    {
        SceneObject made = Mix("Explosion",
            Fumes.Pall(radius), Fumes.Fireball(radius), Fumes.Billows(radius), Fumes.Core(radius), Fumes.Sparks(radius), Fumes.Shine(radius), Fumes.Flash(radius));
        for (int i = 0; i < pieces; i++)
        {
            var piece = new SceneObject("Piece", made);
            piece.Add(new FlyingPiece { Speed = radius * 2.4f });
            piece.Add(new ParticleSystem(Fumes.BurningTrail(radius * 0.17f) with { Duration = 1.3f }));
        }
        return made;
    }

    /// <summary>A missile that strikes the plane before the eye: fire and smoke tear off it, backwards along both sides.</summary>
    public static SceneObject OnPlane(float radius)
    {
        var stream = new Vector3(0f, radius * 0.8f, -radius * 7f);
        ParticleKind torn = Fumes.Billows(radius) with { Follows = true, Drag = 1.2f, Push = stream, Radius = radius * 0.7f, Speed = (radius, radius * 3f) };
        return Mix("PlaneStruck",
            torn with { Burst = 20, Life = (0.35f, 0.8f) },
            torn with { Burst = 12, Life = (0.6f, 1.1f), Heat = 0f, Cover = 0.6f, Size = (radius * 0.3f, radius * 0.5f) },
            Fumes.Core(radius * 0.7f) with { Follows = true, Push = stream * 0.4f },
            Fumes.Sparks(radius * 0.7f, 40) with { Follows = true, Push = stream, Life = (0.3f, 0.9f) },
            Fumes.Flash(radius) with { Follows = true, Life = 0.22f });
    }

    /// <summary>Without the large glow of one in the air: the ground would cut it in half.</summary>
    public static SceneObject Ground(float radius) => Mix("GroundExplosion",
        Fumes.Pall(radius), Fumes.Fireball(radius), Fumes.Billows(radius), Fumes.Core(radius), Fumes.Dust(radius * 1.3f), Fumes.Sparks(radius));

    public static SceneObject OnWater(float radius) =>
        Mix("Splash", Fumes.Fountain(radius), Fumes.Spray(radius), Fumes.Billows(radius * 0.4f) with { Burst = 8 }, Fumes.Core(radius * 0.4f));

    /// <summary>A round that meets metal.</summary>
    public static SceneObject Hit(float radius) => Mix("Hit",
        Fumes.Sparks(radius * 2f, 12), Fumes.Flash(radius), Fumes.Puff(radius * 0.7f, new Vector3(0.25f, 0.24f, 0.24f), 0.5f) with { Burst = 3 });

    public static SceneObject GroundHit(float radius) => Mix("GroundHit", Fumes.Dust(radius) with { Burst = 7 }, Fumes.Sparks(radius, 5));

    public static SceneObject WaterHit(float radius) => Mix("WaterHit", Fumes.Fountain(radius) with { Burst = 8 }, Fumes.Spray(radius) with { Burst = 4 });

    /// <summary>Anti-aircraft fire: a dark ball that hangs in the air.</summary>
    public static SceneObject Flak(float radius) =>
        Mix("Flak", Fumes.Puff(radius, FlakSmoke, 3.2f) with { Burst = 6 }, Fumes.Flash(radius * 1.2f), Fumes.Sparks(radius, 8));

    public static SceneObject MuzzleFlash(float radius) => Mix("MuzzleFlash",
        Fumes.Flash(radius) with { Life = 0.07f }, Fumes.Puff(radius * 0.6f, new Vector3(0.4f, 0.39f, 0.38f), 0.7f, 0.4f) with { Push = new Vector3(0, 0, radius * 6f), Drag = 4f });

    /// <summary>A blink that blinds missiles.</summary>
    public static SceneObject JammingFlash(float radius) => Mix("JammingFlash",
        Fumes.Flash(radius) with { Colour = new Vector3(0.7f, 1.8f, 3f), Life = 0.4f }, Fumes.Sparks(radius, 20) with { Colour = new Vector3(0.6f, 1.9f, 3.2f), Fall = 0f });

    internal static SceneObject Mix(string name, params ParticleKind[] kinds)
    {
        var made = new SceneObject(name);
        foreach (ParticleKind kind in kinds)
            made.Add(new ParticleSystem(kind));
        return made;
    }
}
