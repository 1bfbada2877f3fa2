using System.Reflection;
using System.Runtime.CompilerServices;

namespace Saltwing.Battle;

/// <summary>One run of the rules, which owns all singletons, buses and records. A new session starts without any of them. A session belongs to a
/// <see cref="World"/>. The session of the world that is being updated is the current one, so that several sessions can share a thread.</summary>
public class Session : IDisposable
{
    static int slotCount;

    object?[] slots = new object?[64];
    bool ended;

    /// <summary>Starts a session in a world, by default in a new one. An earlier session of that world is disposed.</summary>
    /// <param name="more">projects above this one that have content of their own</param>
    public Session(World? world = null, params Assembly[] more)
    {
        World = world ?? new World();
        World.Enter();
        (World.Owner as Session)?.Dispose();
        World.Owner = this;
        Tables = NewTables();
        World.Entered = () => TableSet.Use(Tables);
        World.Entered();
        foreach (Assembly project in (Assembly[])[typeof(Session).Assembly, .. more])
        {
            foreach (IContent content in Contents.Of(project))
                content.Register(this);
        }
    }

    public World World { get; }

    public TableSet Tables { get; }

    public static Session Current => World.Current.Owner as Session ?? throw new InvalidOperationException("no session was begun");

    public static bool Exists => World.Exists && World.Current.Owner is Session;

    /// <summary>The instance of T in the current session, created when it is first used.</summary>
    public static T Get<T>() where T : class, new() => Current.Own<T>();

    /// <summary>The instance of T in this session, created when it is first used.</summary>
    public T Own<T>() where T : class, new()
    {
        int slot = Slot<T>.Index;
        if (slot < slots.Length && slots[slot] is { } known)
            return Unsafe.As<T>(known);
        var made = new T();
        if (slot >= slots.Length)
            Array.Resize(ref slots, Math.Max(slot + 1, slots.Length * 2));
        slots[slot] = made;
        return made;
    }

    /// <summary>Removes the instance of T, so that the next access creates a new one.</summary>
    public void Drop<T>() where T : class
    {
        if (Slot<T>.Index < slots.Length)
            slots[Slot<T>.Index] = null;
    }

    /// <summary>Ends the session: destroys its objects, then disposes whatever else it holds, such as files and connections.</summary>
    public void Dispose()
    {
        if (ended)
            return;
        ended = true;
        World.Empty();
        foreach (object? held in slots)
            (held as IDisposable)?.Dispose();
        World.Owner = null;
        World.Entered = null;
        TableSet.Use(null);
        GC.SuppressFinalize(this);
    }

    protected virtual TableSet NewTables() => new(World.Assets.Read)
    {
        Language = Language.enUS,
        LogError = Log.ErrorOnce,
        Random = new Random(World.Chance.Seed),
    };

    /// <summary>Index of a type, assigned when the type is first used, so that an instance is found by a single array access.</summary>
    static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slotCount) - 1;
    }
}
