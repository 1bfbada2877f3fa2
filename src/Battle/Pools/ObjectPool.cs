namespace Saltwing.Battle;

/// <summary>Objects of one kind that are used again instead of being destroyed. They reset themselves when they are
/// switched on.</summary>
public sealed class ObjectPool
{
    /// <summary>Far above every battle: what waits here meets nothing.</summary>
    static readonly Vector3 parking = new(0f, 20000f, 0f);

    readonly Func<SceneObject> build;
    readonly List<SceneObject> all;
    readonly Stack<Ticket> free;

    /// <param name="capacity">only the first storage; the pool grows</param>
    public ObjectPool(Func<SceneObject> build, int capacity, int ready)
    {
        this.build = build;
        all = new(Math.Max(capacity, 4));
        free = new(Math.Max(capacity, 4));
        Prewarm(ready);
    }

    /// <summary>Belongs to each pooled object: where it goes back to, and which of its lives it lives.</summary>
    public sealed class Ticket : Component
    {
        internal ObjectPool? Pool;

        /// <summary>Counts each spawn and return; who kept the number knows whether the object is still the same.</summary>
        public int Life { get; internal set; }

        /// <summary>Back in its pool, and no longer a target.</summary>
        public bool Resting { get; internal set; }
    }

    public int CountInUse => all.Count - free.Count;

    public SceneObject Spawn(Vector3 position, Quaternion rotation)
    {
        while (free.TryPop(out Ticket? ticket))
        {
            SceneObject known = ticket.Object;
            if (!known.Exists())
            {
                all.Remove(known);
                continue;
            }
            ticket.Life++;
            ticket.Resting = false;
            known.SetPose(position, rotation);
            known.Active = true;
            return known;
        }
        return Make(position, rotation);
    }

    /// <summary>False when it is here already.</summary>
    public bool ReturnToPool(SceneObject instance)
    {
        if (!instance.Exists())
            return false;
        Ticket ticket = instance.GetOrAdd<Ticket>();
        if (ticket.Resting)
            return false;
        ticket.Resting = true;
        ticket.Life++;
        free.Push(ticket);
        instance.Active = false;
        return true;
    }

    /// <summary>Sends something back to the pool it came from, if it came from one.</summary>
    public static void Return(SceneObject instance) => instance.Get<Ticket>()?.Pool?.ReturnToPool(instance);

    public void Prewarm(int count)
    {
        for (int i = 0; i < count; i++)
        {
            SceneObject made = Make(parking, Quaternion.Identity);
            made.Active = true;
            ReturnToPool(made);
        }
    }

    public void ReturnAll()
    {
        foreach (SceneObject instance in all)
        {
            if (instance.Exists() && instance.Active)
                ReturnToPool(instance);
        }
    }

    /// <summary>Forgets all instances; they are not destroyed.</summary>
    public void Clear()
    {
        ReturnAll();
        free.Clear();
        all.Clear();
    }

    SceneObject Make(Vector3 position, Quaternion rotation)
    {
        SceneObject made = build();
        made.SetPose(position, rotation);
        made.GetOrAdd<Ticket>().Pool = this;
        all.Add(made);
        return made;
    }
}
