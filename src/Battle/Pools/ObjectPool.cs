namespace Saltwing.Battle;

/// <summary>A pool of reusable objects of one kind. The objects reset themselves when they are activated.</summary>
public sealed class ObjectPool
{
    /// <summary>Far above every battle, where new objects collide with nothing.</summary>
    static readonly Vector3 parking = new(0f, 20000f, 0f);

    readonly Func<SceneObject> build;
    readonly List<SceneObject> all;
    readonly Stack<Ticket> free;

    /// <param name="capacity">initial size of the lists; the pool can grow</param>
    public ObjectPool(Func<SceneObject> build, int capacity, int ready)
    {
        this.build = build;
        all = new(Math.Max(capacity, 4));
        free = new(Math.Max(capacity, 4));
        Prewarm(ready);
    }

    /// <summary>Component of each pooled object. It knows the pool of the object and counts its uses.</summary>
    public sealed class Ticket : Component
    {
        internal ObjectPool? Pool;

        /// <summary>Incremented at each spawn and return. A caller that has kept the number can tell whether the object has been reused since.</summary>
        public int Life { get; internal set; }

        /// <summary>True while the object is in its pool.</summary>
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

    /// <summary>Returns false if the object is already in the pool.</summary>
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

    /// <summary>Returns an object to the pool that it came from, if there is one.</summary>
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

    /// <summary>Removes all objects from the pool without destroying them. Nothing in the game calls it.</summary>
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
