/*
 * Starts a trail's particle systems after a delay, and later lets them fade before the object goes
 * back to its pool. Both sequences work on the list that OnCreated fills. The pool is chosen from
 * damageType only when the fade ends, so that value must stay unchanged until then.
 */
namespace Saltwing.Game;

/// <summary>The smoke behind a missile. It outlives the missile and fades where it is.</summary>
public sealed class MisTailing : Component
{
    readonly List<ParticleSystem> ps = [];

    public MisDamageType damageType { get; set; } = MisDamageType.Normal;

    public static string PoolOf(MisDamageType type) => type switch
    {
        MisDamageType.Range => FightConst.POOL_87,
        MisDamageType.Chain => FightConst.POOL_88,
        _ => FightConst.POOL_TORPEDO,
    };

    /// <summary>A fresh missile drops before its motor starts to smoke.</summary>
    public void PlayAfter(float seconds) => Run(Begin(seconds));

    public void DelayDestroy() => Run(FadeOut());

    protected override void OnCreated() => Object.Collect(ps);

    protected override void OnDisabled()
    {
        foreach (ParticleSystem p in ps)
            p.Clear();
    }

    IEnumerator<Wait> Begin(float seconds)
    {
        foreach (ParticleSystem p in ps)
        {
            p.Stop();
            p.Clear();
        }
        yield return seconds;
        foreach (ParticleSystem p in ps)
        {
            p.Emitting = true;
            p.Play();
        }
    }

    IEnumerator<Wait> FadeOut()
    {
        foreach (ParticleSystem p in ps)
            p.Emitting = false;
        // The first system's lifetime stands for the whole list: at 2 seconds, the return waits 2
        // seconds. An empty list waits 0.
        yield return ps.Count > 0 ? ps[0].Lifetime : 0f;
        ObjectPoolMgr.inst.Unspawn(PoolOf(damageType), Object);
    }
}
