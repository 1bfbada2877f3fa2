namespace Saltwing.Server;

/// <summary>
/// The battle that a player is in, as far as the server knows. A game that reports the end of a battle that never began, or ends it too soon, gets no reward.
/// </summary>
/// <param name="Stage">0 when the player is in no battle</param>
/// <param name="Begun">earliest time at which the battle can have begun</param>
/// <param name="Ended">time at which the last battle ended</param>
public sealed record Battle(int Stage, int Begun, int Ended, int Revives)
{
    /// <summary>Seconds of an offline period in which battles can have been won. Without a connection a player can begin only one or two.</summary>
    const int MostToCatchUp = 300;

    public static Battle Of(Player player) => player.Data.Rows(
        $"SELECT stage, begun, ended, revives FROM battle WHERE player = {player.Id}",
        row => new Battle(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3))).FirstOrDefault() ?? new(0, 0, 0, 0);

    public static void Begin(Player player, int stage)
    {
        Battle last = Of(player);
        // the battle may have been flown offline, but neither during the last battle nor before the absence
        int begun = player.HasCaughtUp ? World.Now : Math.Max(Math.Max(Earliest(player, last), player.AwaySince), World.Now - MostToCatchUp);
        new Battle(stage, begun, last.Ended, 0).Save(player);
    }

    /// <summary>
    /// The current survival run. Games do not report its start, so it may have begun as soon as the last battle was over. A login in between proves nothing: a
    /// player who loses the connection flies on.
    /// </summary>
    public static Battle Run(Player player, int stage) => Of(player) is var last && last.Stage == stage
        ? last
        : new(stage, Earliest(player, last), last.Ended, 0);

    static int Earliest(Player player, Battle last) =>
        Math.Max(last.Ended, (int)player.Data.One<long>($"SELECT created FROM player WHERE id = {player.Id}"));

    /// <summary>Ends the battle. Each battle ends only once.</summary>
    /// <param name="shortest">fewest seconds that such a battle takes</param>
    /// <returns>whether the battle counts</returns>
    public static bool End(Player player, int stage, int shortest) => Of(player) is var battle && battle.Stage == stage && battle.End(player, shortest);

    public bool End(Player player, int shortest)
    {
        if (Stage == 0)
        {
            // saved unchanged, because the server only remembers requests that save something: if the report was repeated, it would end the next battle
            Save(player);
            return false;
        }
        // if the clock was set back meanwhile, the length is unknown and the battle counts
        bool counts = player.World.InHaste || World.Now < Begun || World.Now - Begun >= shortest;
        // the offline period may hold several battles: the first can have taken any time, and the next ones share its last minutes
        int ended = player.HasCaughtUp ? World.Now : Math.Clamp(Begun + (counts ? shortest : 0), World.Now - MostToCatchUp, World.Now);
        new Battle(0, 0, ended, 0).Save(player);
        return counts;
    }

    public void Save(Player player) =>
        player.Data.Run($"""
            INSERT INTO battle (player, stage, begun, ended, revives) VALUES ({player.Id}, {Stage}, {Begun}, {Ended}, {Revives})
            ON CONFLICT DO UPDATE SET stage = excluded.stage, begun = excluded.begun, ended = excluded.ended, revives = excluded.revives
            """);
}
