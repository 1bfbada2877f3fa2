using System.Reflection;
using System.Runtime.CompilerServices;

namespace Saltwing.Battle;

/// <summary>One run of the rules: every singleton, bus and record hangs on it. A new session inherits nothing. It belongs to a
/// <see cref="World"/>; the session of the world that steps is the current one, so several can share a thread.</summary>
public class Session : IDisposable
{
    static int slotCount;

    object?[] slots = new object?[64];
    bool ended;

    /// <summary>Begins a session in a world, by default one of its own. What an earlier session left there goes.</summary>
    /// <param name="more">projects above this one that bring contents of their own</param>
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

    /// <summary>The one T of the current session, made when it is first asked for.</summary>
    public static T Get<T>() where T : class, new() => Current.Own<T>();

    /// <summary>The one T of this session.</summary>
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

    /// <summary>The next call for the T makes a new one.</summary>
    public void Drop<T>() where T : class
    {
        if (Slot<T>.Index < slots.Length)
            slots[Slot<T>.Index] = null;
    }

    /// <summary>Ends the session: its objects go, then whatever else it holds lets go of files and links.</summary>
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

    /// <summary>Each type gets a number the first time it is asked for: the way to it is one array access.</summary>
    static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slotCount) - 1;
    }
}
