namespace Saltwing.Server;

/// <summary>
/// The player's last requests that changed something or sent something to others, by the numbers that the game gave them. A request that is repeated gets its
/// old answer and does nothing else.
/// </summary>
public sealed class Answered(Player player)
{
    /// <summary>Number of requests that are kept. A game never has more of them unanswered.</summary>
    public const int Kept = 64;

    readonly List<long> numbers = player.Data.Rows(
        $"SELECT number FROM answered WHERE player = {player.Id} ORDER BY rowid", row => row.GetInt64(0));

    /// <summary>The old answer. Null for a request that is new, or that changed nothing and can simply be handled again.</summary>
    public byte[]? Of(long number) => numbers.Contains(number)
        ? player.Data.One<byte[]>($"SELECT frames FROM answered WHERE player = {player.Id} AND number = {number}")
        : null;

    public void Keep(long number, byte[] frames)
    {
        // stores nothing for an account that has just been deleted
        player.Data.Run($"INSERT INTO answered (player, number, frames) SELECT id, {number}, {frames} FROM account WHERE id = {player.Id}");
        // it may be known from an earlier try that a full disk has lost
        numbers.Remove(number);
        numbers.Add(number);
        while (numbers.Count > Kept)
        {
            player.Data.Run($"DELETE FROM answered WHERE player = {player.Id} AND number = {numbers[0]}");
            numbers.RemoveAt(0);
        }
    }
}
