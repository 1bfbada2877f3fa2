namespace Saltwing.Game;

/// <summary>One run of the game: the rules and the client's state.</summary>
public sealed class GameSession(World? world = null) : Session(world, typeof(GameSession).Assembly)
{
    protected override TableSet NewTables() => new(World.Assets.Read)
    {
        Language = DesktopLanguage.Chosen(World.Settings) ?? (World.Repeatable ? Language.enUS : DesktopLanguage.Read()),
        Queue = static action => WorkQueue.Add(action),
        LogError = Log.ErrorOnce,
        Random = new Random(World.Chance.Seed),
        Player = new PlayerState(),
    };
}
