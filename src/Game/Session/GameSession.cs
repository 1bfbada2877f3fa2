using System.Runtime.CompilerServices;

namespace Saltwing.Game;

/// <summary>One run of the game: every singleton, bus and record of the client hangs on it. A new session inherits
/// nothing. It belongs to a <see cref="World"/>; the session of the world that steps is the current one, so two
/// players can share a thread.</summary>
public sealed class GameSession : IDisposable
{
    static readonly IContent[] contents = typeof(GameSession).Assembly.GetTypes()
        .Where(t => t is { IsClass: true, IsAbstract: false } && typeof(IContent).IsAssignableFrom(t))
        .Select(t => (IContent)Activator.CreateInstance(t)!).ToArray();

    static int slotCount;

    object?[] slots = new object?[64];
    bool ended;

    /// <summary>Begins a session in a world, by default one of its own. What an earlier session left there goes.</summary>
    public GameSession(World? world = null)
    {
        World = world ?? new World();
        World.Enter();
        (World.Owner as GameSession)?.Dispose();
        World.Owner = this;
        Tables = new TableSet(World.Assets.Read)
        {
            Language = DesktopLanguage.Chosen(World.Settings) ?? (World.Repeatable ? Language.enUS : DesktopLanguage.Read()),
            Queue = action => WorkQueue.Add(action),
            LogError = Log.ErrorOnce,
            Random = new Random(World.Chance.Seed),
            Player = new PlayerState(),
        };
        World.Entered = () => TableSet.Use(Tables);
        World.Entered();
        foreach (IContent content in contents)
            content.Register(this);
    }

    public World World { get; }

    public TableSet Tables { get; }

    public static GameSession Current =>
        World.Current.Owner as GameSession ?? throw new InvalidOperationException("no game session was begun");

    public static bool Exists => World.Exists && World.Current.Owner is GameSession;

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

    /// <summary>Whoever asks for the T next gets a new one.</summary>
    internal void Drop<T>() where T : class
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
    }

    /// <summary>Each type gets a number the first time it is asked for: the way to it is one array access.</summary>
    static class Slot<T>
    {
        public static readonly int Index = Interlocked.Increment(ref slotCount) - 1;
    }
}
