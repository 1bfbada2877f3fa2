using System.Numerics;

namespace Saltwing.Engine;

public sealed partial class World
{
    public Tweens Tweens => field ??= new Tweens(this);

    partial void StepTweens() => Tweens.Step();
}

/// <summary>Moves and shakes objects over time:
/// <c>World.Tweens.Move(ship, pier, 4f).Done = Dock;</c></summary>
public sealed class Tweens
{
    readonly Clock clock;
    readonly Chance chance;
    readonly List<Tween> running = [];

    internal Tweens(World world)
    {
        clock = world.Clock;
        chance = new Chance(world.Options.Seed);
    }

    /// <summary>Moves an object to a position in the world.</summary>
    public Tween Move(SceneObject thing, Vector3 place, float seconds)
    {
        Vector3 from = default;
        return Start(new Tween(thing, seconds, (_, t) => thing.Position = from + (place - from) * t)
        {
            Begin = () => from = thing.Position,
        });
    }

    /// <summary>Shakes an object around its local position, by at most the given amount along each axis. The strength fades to zero, except in an
    /// endless tween.</summary>
    public Tween Shake(SceneObject thing, Vector3 amount, float seconds)
    {
        Vector3 rest = thing.LocalPosition;
        return Start(new Tween(thing, seconds, (tween, t) =>
        {
            // nothing may shake while the game is paused
            if (clock.IsPaused)
                return;
            float strength = tween.Endless ? 1f : 1f - t;
            thing.LocalPosition = rest + strength * amount
                * new Vector3(chance.Range(-1f, 1f), chance.Range(-1f, 1f), chance.Range(-1f, 1f));
        })
        {
            Ended = () => thing.LocalPosition = rest,
        });
    }

    public void Stop(SceneObject thing)
    {
        for (int i = 0; i < running.Count; i++)
        {
            if (running[i].Object == thing)
                running[i].Stop();
        }
    }

    internal void Step()
    {
        int count = running.Count;
        for (int i = 0; i < count; i++)
        {
            if (!running[i].Running)
                continue;
            try
            {
                running[i].Step(clock);
            }
            catch (Exception e)
            {
                Log.Error($"moving {running[i].Object} failed: {e}");
                running[i].Stop();
            }
        }
        running.RemoveAll(static t => !t.Running);
    }

    Tween Start(Tween tween)
    {
        running.Add(tween);
        return tween;
    }
}
