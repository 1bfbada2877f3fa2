namespace Saltwing.Game;

/// <summary>The smoke behind a missile. It outlives the missile and fades where it is.</summary>
public sealed class MisTailing : Component
{
    readonly List<ParticleSystem> ps = [];
    float startsIn, fadesIn;
    bool waits, fades;

    public MisDamageType damageType { get; set; } = MisDamageType.Normal;

    public static string PoolOf(MisDamageType type) => MissileKinds.Of(type).Trail;

    /// <summary>A fresh missile drops before its motor starts to smoke.</summary>
    public void PlayAfter(float seconds)
    {
        foreach (ParticleSystem p in ps)
        {
            p.Stop();
            p.Clear();
        }
        (startsIn, waits, fades) = (seconds, true, false);
        Wake();
    }

    public void DelayDestroy()
    {
        foreach (ParticleSystem p in ps)
            p.Stop();
        (fadesIn, waits, fades) = (ps.Count > 0 ? ps[0].Lifetime : 0f, false, true);
        Wake();
    }

    protected override void OnCreated() => Object.Collect(ps);

    protected override void OnUpdate()
    {
        if (waits && (startsIn -= Clock.Delta) <= 0f)
        {
            waits = false;
            foreach (ParticleSystem p in ps)
                p.Play();
        }
        if (!waits && !fades)
            Sleep();
        if (!fades || (fadesIn -= Clock.Delta) > 0f)
            return;
        fades = false;
        ObjectPoolMgr.inst.Unspawn(PoolOf(damageType), Object);
    }

    protected override void OnDisabled()
    {
        foreach (ParticleSystem p in ps)
            p.Clear();
    }
}
