using System.Numerics;
using Saltwing.Engine;

namespace Saltwing.Measurements;

/// <summary>
/// Cost of the engine itself in a large battle, in which everything moves and can be hit, but no unit decides anything. Nearly all of the time is the search
/// for contacts of 800 moving objects, a tenth of a microsecond for each.
/// </summary>
public sealed class EmptyScene : Measurement
{
    const int Units = 300, Rounds = 500, Buildings = 2000;
    const int WarmUp = 1200, Steps = 600;
    const float Area = 8000f, Frame = 1f / 60f;

    public override string Name => "empty battle";
    public override string Unit => "ms a step";
    public override double Limit => 0.11;

    public override double Run() => Measure().Milliseconds;

    /// <summary>Processor time of one step, and bytes allocated by all steps together.</summary>
    public static (double Milliseconds, long Bytes) Measure()
    {
        using var world = new World(new WorldOptions { Seed = 3 });
        Build(world);
        for (int i = 0; i < WarmUp; i++)
            world.Step(Frame);
        long before = GC.GetAllocatedBytesForCurrentThread();
        double start = Cpu.Milliseconds;
        for (int i = 0; i < Steps; i++)
            world.Step(Frame);
        double time = Cpu.Milliseconds - start;
        return (time / Steps, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    static void Build(World world)
    {
        Chance chance = world.Chance;
        new SceneObject("water") { Layer = 4 }.Add(new Collider { Shape = ColliderShape.Water });
        new SceneObject("ground") { Layer = 8 }.Add(new Collider
        {
            Terrain = TerrainSurface.Measure(new Vector2(-10_000f), 20_000f, 512,
                (x, z) => 300f * MathF.Sin(x / 900f) * MathF.Cos(z / 1100f) - 100f),
        });
        for (int i = 0; i < Buildings; i++)
        {
            new SceneObject("building") { Layer = 10, Position = Somewhere(chance, 200f), EulerAngles = new Vector3(0, chance.Range(0f, 360f), 0) }
                .Add(new Collider { Size = new Vector3(40, 60, 30) });
        }
        var units = new Flyer[Units];
        for (int i = 0; i < Units; i++)
        {
            var thing = new SceneObject("unit") { Layer = 10 };
            var hull = new SceneObject("hull", thing) { Layer = 10 };
            hull.Add(new Collider { Size = new Vector3(12, 4, 16) });
            units[i] = thing.Add(new Flyer(Somewhere(chance, 1500f), chance.Range(100f, 800f), chance.Range(50f, 300f)));
        }
        for (int i = 0; i < Rounds; i++)
        {
            var thing = new SceneObject("round") { Layer = 17 };
            thing.Add(new Collider { Size = new Vector3(2, 2, 4), Projectile = true });
            thing.Add(new Round(units[i % Units].Object, chance.Range(0f, 2f)));
        }
    }

    static Vector3 Somewhere(Chance chance, float height) =>
        new(chance.Range(-Area, Area), chance.Range(0f, height), chance.Range(-Area, Area));

    /// <summary>Moves an object in circles.</summary>
    sealed class Flyer(Vector3 centre, float radius, float speed) : Component
    {
        float angle;

        protected override void OnUpdate()
        {
            angle += speed / radius * Clock.Delta;
            (float sine, float cosine) = MathF.SinCos(angle);
            Object.SetPose(centre + new Vector3(sine, 0f, cosine) * radius, Space.Look(new Vector3(cosine, 0f, -sine)));
        }
    }

    /// <summary>Flies ahead of its shooter until it hits or its time is over, and then begins again.</summary>
    sealed class Round(SceneObject shooter, float age) : Component
    {
        const float Speed = 1200f, Life = 2f;

        float age = age;

        protected override void OnStarted() => Fire();

        protected override void OnUpdate()
        {
            age += Clock.Delta;
            if (age > Life)
                Fire();
            else
                Object.Position += Object.Forward * (Speed * Clock.Delta);
        }

        protected override void OnContactEnter(in Contact contact)
        {
            if (contact.Other.Object.Parent != shooter)
                age = Life;
        }

        void Fire()
        {
            age = 0f;
            Collider collider = Get<Collider>()!;
            collider.Enabled = false;
            Object.SetPose(shooter.Position, shooter.Rotation);
            collider.Enabled = true;
        }
    }
}

/// <summary>Memory that the engine allocates in such a battle. Memory that is allocated in every frame makes the game stutter later.</summary>
public sealed class EmptySceneMemory : Measurement
{
    public override string Name => "empty battle memory";
    public override string Unit => "bytes";
    public override double Limit => 0;
    public override int Runs => 2;

    public override double Run() => EmptyScene.Measure().Bytes;
}
