namespace Saltwing.Server;

/// <summary>The battle that a player is in, as far as the server saw it. A game that reports an end without it, or too soon, gets
/// nothing.</summary>
/// <param name="Stage">0 when he is in none</param>
/// <param name="Begun">when he may have begun at the earliest</param>
/// <param name="Ended">when he came out of the last one</param>
public sealed record Battle(int Stage, int Begun, int Ended, int Revives)
{
    /// <summary>A game that lost the link tells everything in the first seconds of its next login.</summary>
    const int SecondsToCatchUp = 5;

    /// <summary>Seconds of an absence in which battles may have been won: without a link nobody begins more than one or two.</summary>
    const int MostToCatchUp = 300;

    public static Battle Of(Player player) => player.Data.Rows(
        $"SELECT stage, begun, ended, revives FROM battle WHERE player = {player.Id}",
        row => new Battle(row.GetInt32(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3))).FirstOrDefault() ?? new(0, 0, 0, 0);

    public static void Begin(Player player, int stage)
    {
        Battle last = Of(player);
        // he may have flown while he could not say so, but neither during his last battle nor while he was heard
        int begun = CatchesUp(player) ? Math.Max(Math.Max(Earliest(player, last), player.AwaySince), World.Now - MostToCatchUp) : World.Now;
        new Battle(stage, begun, last.Ended, 0).Save(player);
    }

    /// <summary>A survival run: nothing tells its begin, so it may have begun as soon as the last battle was over. That he has come in since
    /// says nothing: who loses the link flies on.</summary>
    public static Battle Run(Player player, int stage) => Of(player) is var last && last.Stage == stage
        ? last
        : new(stage, Earliest(player, last), last.Ended, 0);

    static bool CatchesUp(Player player) => World.Now - player.Entered <= SecondsToCatchUp;

    static int Earliest(Player player, Battle last) =>
        Math.Max(last.Ended, (int)player.Data.One<long>($"SELECT created FROM player WHERE id = {player.Id}"));

    /// <summary>Ends it. Each battle ends once.</summary>
    /// <param name="shortest">seconds that it takes at least</param>
    /// <returns>whether it counts</returns>
    public static bool End(Player player, int stage, int shortest) => Of(player) is var battle && battle.Stage == stage && battle.End(player, shortest);

    public bool End(Player player, int shortest)
    {
        if (Stage == 0)
            return false;
        // a clock that was set back meanwhile does not know how long it took
        bool counts = player.World.InHaste || World.Now < Begun || World.Now - Begun >= shortest;
        // while he could not say so he may have flown others after it: each takes its share of that time
        int ended = CatchesUp(player) ? Math.Clamp(Begun + (counts ? shortest : 0), World.Now - MostToCatchUp, World.Now) : World.Now;
        new Battle(0, 0, ended, 0).Save(player);
        return counts;
    }

    public void Save(Player player) =>
        player.Data.Run($"""
            INSERT INTO battle (player, stage, begun, ended, revives) VALUES ({player.Id}, {Stage}, {Begun}, {Ended}, {Revives})
            ON CONFLICT DO UPDATE SET stage = excluded.stage, begun = excluded.begun, ended = excluded.ended, revives = excluded.revives
            """);
}
