namespace Saltwing.Battle;

/// <summary>The object pools of a battle. They are created while the battle loads, and removed with its scenes.</summary>
public sealed class ObjectPoolMgr : MonoSingleton<ObjectPoolMgr>
{
    readonly record struct Due(SceneObject Instance, int Life, double Time);

    readonly List<Due> returning = [];
    int total;

    public PoolTable Pools { get; } = new();

    /// <summary>Percentage of the pools that have been created.</summary>
    public float LoadProgress => total == 0 ? 0f : (total - WorkQueue.Pending) * 100f / total;

    /// <summary>True once all pools that a battle starts with have been created.</summary>
    public bool PoolsReady { get; private set; }

    /// <summary>Creates the pools that every battle needs, a few per frame.</summary>
    public IEnumerator<Wait> CreatePool()
    {
        LoadStandardTemplates();
        total = WorkQueue.Pending;
        while (WorkQueue.Pending > 0)
            yield return Wait.Frame;
        PoolsReady = true;
    }

    void LoadStandardTemplates()
    {
        foreach (PoolPlan.Size size in PoolPlan.Start)
            LoadPrefabs(size.Name);
    }

    /// <summary>Queues the creation of a pool for one of the next frames.</summary>
    void LoadPrefabs(string pool) => WorkQueue.Add(() => _ = Pools[pool]);

    /// <summary>Creates a pool with the given sizes, unless it already exists. Nothing in the game calls it.</summary>
    public void CreateObjectPool(string pool, int capacity, int ready) => Pools.Make(new(pool, capacity, ready));

    /// <summary>Returns an object to the pool that it came from, at once or after some seconds of battle time. Does nothing if the object has been
    /// returned and reused meanwhile.</summary>
    public void Unspawn(string pool, SceneObject instance, float delay = 0f)
    {
        if (!instance.Exists())
            return;
        ObjectPool.Ticket? ticket = instance.Get<ObjectPool.Ticket>();
        if (delay <= 0f)
            (ticket?.Pool ?? Pools[pool]).ReturnToPool(instance);
        else
            returning.Add(new(instance, ticket?.Life ?? 0, Clock.Time + delay));
    }

    public override void Release()
    {
        Pools.Clear();
        returning.Clear();
    }

    protected override void OnUpdate()
    {
        for (int i = returning.Count - 1; i >= 0; i--)
        {
            Due due = returning[i];
            if (Clock.Time < due.Time)
                continue;
            returning[i] = returning[^1];
            returning.RemoveAt(returning.Count - 1);
            if (due.Instance.Get<ObjectPool.Ticket>() is { Pool: { } home } ticket && ticket.Life == due.Life)
                home.ReturnToPool(due.Instance);
        }
    }
}

/// <summary>The pools by name. A pool is created when it is first used.</summary>
public sealed class PoolTable
{
    readonly Dictionary<string, ObjectPool> pools = [];

    public ObjectPool this[string name] =>
        pools.TryGetValue(name, out ObjectPool? known) ? known : Make(PoolPlan.Of(name));

    public bool Has(string name) => pools.ContainsKey(name);

    internal ObjectPool Make(PoolPlan.Size size)
    {
        if (pools.TryGetValue(size.Name, out ObjectPool? known))
            return known;
        string path = BodyPaths.PoolTemplate + size.Name;
        Func<SceneObject>? build = Templates.Find(path);
        if (build is null)
        {
            Log.Error($"pool {size.Name} has no template {path}; it holds empty objects");
            build = () => new SceneObject(size.Name);
        }
        return pools[size.Name] = new ObjectPool(build, size.Capacity, Math.Max(size.Ready, 1));
    }

    internal void Clear() => pools.Clear();
}
