/*
 * Runs a pooled smoke trail through two countdowns: DelayParticleSystem waits and then lights
 * flames, smoke and ignition, while DelayDestroy puts them out and returns the object to its pool
 * once the smoke's lifetime has passed. Each call cancels the other's countdown and wakes the
 * component, which goes to sleep when neither is running.
 */
using Saltwing.Game.Effects;

namespace Saltwing.Game;

/// <summary>Smoke trail of a missile. It stays and fades when the missile is gone.</summary>
public sealed class MisTailing : Component
{
    readonly List<Flicker> fires = [];
    SmokeTrail smoke = null!;
    ParticleSystem ignition = null!;
    float startsIn, fadesIn;
    bool waits, fades;

    public MisDamageType damageType { get; set; } = MisDamageType.Normal;

    public static string PoolOf(MisDamageType type) => MissileKinds.Of(type).Trail;

    /// <summary>Starts the smoke after a delay, because a new missile first drops without its motor.</summary>
    public void DelayParticleSystem(float seconds)
    {
        Burn(false);
        smoke.Clear();
        ignition.Clear();
        (startsIn, waits, fades) = (seconds, true, false);
        Wake();
    }

    public void DelayDestroy()
    {
        Burn(false);
        (fadesIn, waits, fades) = (smoke.Lifetime, false, true);
        Wake();
    }

    protected override void OnAwake()
    {
        Object.Collect(fires);
        (smoke, ignition) = (Get<SmokeTrail>()!, Get<ParticleSystem>()!);
    }

    protected override void OnUpdate()
    {
        // Time is subtracted only while waiting, so a delay of 0 lights the trail in the next
        // update, not within the call.
        if (waits && (startsIn -= Clock.Delta) <= 0f)
        {
            waits = false;
            Burn(true);
        }
        if (!waits && !fades)
            Sleep();
        if (!fades || (fadesIn -= Clock.Delta) > 0f)
            return;
        fades = false;
        // The pool is chosen by damageType, so that must still be the type the trail was spawned
        // for.
        ObjectPoolMgr.Instance.Unspawn(PoolOf(damageType), Object);
    }

    void Burn(bool on)
    {
        foreach (Flicker fire in fires)
            fire.Enabled = on;
        if (on)
        {
            smoke.Play();
            ignition.Play();
        }
        else
        {
            smoke.Stop();
            ignition.Stop();
        }
    }
}
