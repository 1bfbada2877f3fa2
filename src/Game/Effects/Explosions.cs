using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Game.Effects;

/// <summary>Effects of explosions, hits and flashes. They play whenever their object is activated, and end after some seconds.</summary>
public static class Explosions
{
    static readonly Vector3 FlakSmoke = new(0.06f, 0.058f, 0.062f);

    /// <summary>Explosion of a plane in the air: fire in several directions, black smoke, and burning debris.</summary>
    public static SceneObject Air(float radius, int pieces = 5, bool wreck = false)
    {
        SceneObject made = Mix("Explosion",
            Fumes.Pall(radius), Fumes.Fireball(radius), Fumes.Tongues(radius), Fumes.Core(radius), Fumes.Sparks(radius), Fumes.Shine(radius),
            Fumes.Flash(radius));
        made.Add(new Flash { Reach = radius * 1.6f });
        for (int i = 0; i < pieces; i++)
        {
            var piece = new SceneObject("Piece", made);
            piece.Add(new FlyingPiece { Speed = radius * 2.6f });
            piece.Add(new SmokeTrail(Fumes.BurningTrail(radius * 0.12f)) { Seconds = 0.7f + 0.35f * (i % 3) });
            if (wreck && i < 3)
                Wreckage.Get(i).Place(piece);
        }
        return made;
    }

    /// <summary>Hit of a missile on the player's plane, seen from close behind: fire and smoke fly backwards on both sides.</summary>
    public static SceneObject OnPlane(float radius)
    {
        var stream = new Vector3(0f, radius * 0.8f, -radius * 7f);
        ParticleKind torn = Fumes.Tongues(radius) with { Follows = true, Drag = 1.2f, Push = stream, Radius = radius * 0.7f, Speed = (radius, radius * 3f) };
        return Mix("PlaneStruck",
            torn with { Burst = 20, Life = (0.35f, 0.8f) },
            torn with { Burst = 12, Life = (0.6f, 1.1f), Heat = 0f, Cover = 0.6f, Size = (radius * 0.3f, radius * 0.5f) },
            Fumes.Core(radius * 0.7f) with { Follows = true, Push = stream * 0.4f },
            Fumes.Sparks(radius * 0.7f, 40) with { Follows = true, Push = stream, Life = (0.3f, 0.9f) },
            Fumes.Flash(radius) with { Follows = true, Life = 0.22f });
    }

    public static SceneObject Ground(float radius)
    {
        SceneObject made = Mix("GroundExplosion", Fumes.Pall(radius * 0.9f) with { Fall = -5f, Burst = 9 }, Fumes.Dust(radius), Fumes.Dirt(radius),
            Upwards(Fumes.Fireball(radius * 0.8f)), Upwards(Fumes.Tongues(radius * 0.8f)), Fumes.Core(radius * 0.7f), Upwards(Fumes.Sparks(radius)),
            Fumes.Flash(radius));
        made.Add(new Flash { Reach = radius * 1.6f });
        return made;
    }

    /// <summary>Explosion on a ship: fire and debris from the deck, and a fire that goes on.</summary>
    public static SceneObject Ship(float radius)
    {
        SceneObject made = Air(radius, 5);
        made.Name = "ShipExplosion";
        made.Add(new ParticleSystem(Fumes.Dirt(radius * 0.8f) with { Colour = new Vector3(0.08f) }));
        made.Add(new ParticleSystem(Fumes.GroundFire(radius * 0.5f) with { Duration = 3.5f }));
        made.Add(new ParticleSystem(Fumes.Column(radius * 0.5f) with
        {
            Rate = 9f, Growth = 5f, Duration = 3f, Life = (2.5f, 4f), Colour = new Vector3(0.06f),
        }));
        return made;
    }

    public static SceneObject OnWater(float radius)
    {
        SceneObject made = Mix("Splash", Fumes.Foam(radius), Fumes.Spray(radius), Fumes.Fountain(radius), Fumes.Drops(radius),
            Upwards(Fumes.Tongues(radius * 0.6f)), Fumes.Core(radius * 0.4f), Fumes.Flash(radius * 0.6f));
        made.Add(new Flash { Reach = radius * 1.2f, Fire = 0.1f });
        return made;
    }

    /// <summary>Foam and air bubbles where a ship has sunk.</summary>
    public static SceneObject Boil(float radius) => Mix("Boil",
        Fumes.Foam(radius) with { Burst = 16, Life = (6f, 12f), Speed = (0f, radius * 0.6f) }, Fumes.Spray(radius * 0.7f), Fumes.Fountain(radius * 0.35f));

    static ParticleKind Upwards(ParticleKind kind) => kind with { Aim = new Vector3(0f, 0.55f, 0f) };

    /// <summary>Hit of a round on metal: a flash, sparks towards the gun, splinters and a puff of smoke.</summary>
    public static SceneObject Hit(float radius)
    {
        SceneObject made = Mix("Hit",
            Fumes.Sparks(radius * 1.6f, 14) with { Aim = new Vector3(0f, 0.2f, -0.7f), Life = (0.15f, 0.6f), Size = (radius * 0.012f, radius * 0.03f) },
            Fumes.Splinters(radius), Fumes.Puff(radius * 0.5f, new Vector3(0.12f, 0.115f, 0.115f), 0.6f) with { Burst = 2 },
            Fumes.Flash(radius * 0.7f) with { Life = 0.08f });
        made.Add(new Flash { Reach = radius * 1.5f, Strength = 2f, Fire = 0f, Blink = 0.04f });
        return made;
    }

    public static SceneObject GroundHit(float radius) => Mix("GroundHit",
        Fumes.Dirt(radius * 1.3f) with { Burst = 6, Long = 1.8f, Lobes = 0, Aim = new Vector3(0f, 3f, 0f) }, Fumes.Dust(radius) with { Burst = 4 },
        Fumes.Sparks(radius, 5));

    /// <summary>Hit of a round on water: a thin white jet, and a ring that stays for a moment.</summary>
    public static SceneObject WaterHit(float radius) => Mix("WaterHit",
        Fumes.Foam(radius) with { Burst = 3, Life = (1f, 1.6f) },
        Fumes.Fountain(radius * 1.5f) with { Burst = 7, Aim = new Vector3(0f, 6f, 0f), Life = (0.7f, 1.3f) });

    /// <summary>Explosion of an anti-aircraft shell: a ragged dark cloud that stays in the air.</summary>
    public static SceneObject Flak(float radius) => Mix("Flak",
        Fumes.Puff(radius, FlakSmoke, 3.2f, 0.8f) with
        {
            Burst = 9, Size = (radius * 0.4f, radius * 0.85f), Growth = 2.2f, Radius = radius * 0.2f, Speed = (radius * 0.5f, radius * 4.5f), Lobes = 4,
            Stray = 0.4f, Drag = 5f, Drift = 0.8f,
            Heat = (0f, 0.8f), HeatLife = 0.16f, Age = (0.3f, 3f), Fading = 1f,
        },
        Fumes.Flash(radius * 1.2f), Fumes.Sparks(radius, 8));

    /// <summary>Muzzle flash of the player's cannon, which is played for each round: flames ahead, light on the nose, and a little smoke
    /// over the canopy.</summary>
    public static SceneObject OwnMuzzle()
    {
        SceneObject made = Mix("Muzzle",
            Fumes.Core(0.9f) with
            {
                Follows = true, Burst = 3, Life = (0.03f, 0.06f), Size = (0.12f, 0.2f), Long = 3.5f, Speed = (6f, 16f), Aim = new Vector3(0f, 0f, 6f),
                Radius = 0.2f, Drag = 0f,
            },
            new ParticleKind
            {
                Shape = SpeckShape.Glow, Burst = 1, Life = 0.055f, Size = 1.8f, Follows = true, Push = new Vector3(0f, 0f, 14f),
                Colour = new Vector3(2f, 0.85f, 0.26f),
            },
            Fumes.Puff(0.22f, new Vector3(0.5f, 0.49f, 0.48f), 0.22f, 0.22f) with
            {
                Burst = 1, Follows = true, Push = new Vector3(0f, 1.5f, -38f), Growth = 5f, Drag = 0f, Heat = 0f, Age = (1.5f, 3f),
            });
        made.Add(new Flash { Reach = 4f, Strength = 2.2f, Fire = 0f, Blink = 0.03f });
        return made;
    }

    public static SceneObject MuzzleFlash(float radius) => Mix("MuzzleFlash",
        Fumes.Flash(radius) with { Life = 0.07f },
        Fumes.Puff(radius * 0.6f, new Vector3(0.4f, 0.39f, 0.38f), 0.7f, 0.4f) with { Push = new Vector3(0, 0, radius * 6f), Drag = 4f });

    /// <summary>Flash of a jammer that blinds missiles.</summary>
    public static SceneObject JammingFlash(float radius) => Mix("JammingFlash",
        Fumes.Flash(radius) with { Colour = new Vector3(0.7f, 1.8f, 3f), Life = 0.4f },
        Fumes.Sparks(radius, 20) with { Colour = new Vector3(0.6f, 1.9f, 3.2f), Fall = 0f });

    internal static SceneObject Mix(string name, params ParticleKind[] kinds)
    {
        var made = new SceneObject(name);
        foreach (ParticleKind kind in kinds)
            made.Add(new ParticleSystem(kind));
        return made;
    }
}
