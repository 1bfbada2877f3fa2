using Saltwing.Engine;
using Saltwing.Game;

namespace Saltwing.Measurements;

/// <summary>
/// Time to send an event of a battle to three listeners. Some events are sent by every unit in every frame. Half of the time is spent in the listeners.
/// </summary>
public sealed class EventSpeed : Measurement
{
    const int Posts = 2_000_000;

    public override string Name => "battle event";
    public override string Unit => "ns";
    public override double Limit => 21;

    public override double Run()
    {
        using var session = new GameSession(new World(new WorldOptions { Repeatable = true }));
        float sum = 0;
        for (int i = 0; i < 3; i++)
            Messenger.AddEventListener(FightConst.PLAYER_ENERGY, (energy, _, _) => sum += energy);
        Post(Posts / 10);
        return Cpu.Time(() => Post(Posts)) * 1e6 / Posts;
    }

    static void Post(int times)
    {
        for (int i = 0; i < times; i++)
            Messenger.BroadcastEvent(FightConst.PLAYER_ENERGY, 1f, 2f, 0.5f);
    }
}

/// <summary>Time to take a round from its pool and return it: five components are switched on and off, and collision and drawing are told.</summary>
public sealed class PoolSpeed : Measurement
{
    const int Volleys = 20_000, Shots = 200, Pause = 50;

    public override string Name => "pooled round";
    public override string Unit => "turns";
    public override double Limit => 115;

    public override double Run()
    {
        using var world = new World(new WorldOptions { Repeatable = true });
        using var session = new GameSession(world);
        ObjectPool rounds = ObjectPoolMgr.Instance.Pools[FightConst.POOL_BULLET];
        double time = 0, plain = 0;
        for (int i = 0; i < Volleys; i++)
        {
            time += Cpu.Time(() => Shoot(rounds));
            world.Step(0.02f);
            if (i % Pause == 0)
                plain += PlainLoop.Thousand() * Pause;
        }
        return time * 1000 / (plain * Shots);
    }

    static void Shoot(ObjectPool rounds)
    {
        for (int i = 0; i < Shots; i++)
            rounds.ReturnToPool(rounds.Spawn(default, System.Numerics.Quaternion.Identity));
    }
}
