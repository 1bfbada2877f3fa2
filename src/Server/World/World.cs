namespace Saltwing.Server;

/// <summary>What all requests share. Only the game thread touches it.</summary>
public sealed class World(Database data, bool developer)
{
    public Database Data => data;
    public Mail Mail { get; } = new();
    public Tickets Tickets { get; } = new();
    public Dictionary<int, Player> Online { get; } = [];

    /// <summary>In the order of their names, so that players always hear of things in the same order.</summary>
    public IReadOnlyList<Module> Modules { get; } =
    [
        .. typeof(Module).Assembly.GetTypes().Where(type => type.IsSubclassOf(typeof(Module)) && !type.IsAbstract)
            .OrderBy(type => type.Name, StringComparer.Ordinal).Select(type => (Module)Activator.CreateInstance(type)!),
    ];

    /// <summary>Lets requests through that give what they ask for. Never on a server that others play on.</summary>
    public bool IsDeveloper => developer;

    public static int Now => (int)DateTimeOffset.UtcNow.ToUnixTimeSeconds();

    /// <summary>Ends a request: first the disk, then the players.</summary>
    public void Commit()
    {
        Data.Commit();
        Mail.Deliver();
    }

    /// <summary>The request has never been.</summary>
    public void Undo()
    {
        Data.Rollback();
        Mail.Drop();
    }
}
