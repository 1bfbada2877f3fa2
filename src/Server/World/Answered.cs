namespace Saltwing.Server;

/// <summary>
/// The last requests of a player that changed something or told it to others, by the numbers that his game gave them. One that is
/// asked again gets its old answer and does nothing.
/// </summary>
public sealed class Answered(Player player)
{
    /// <summary>A game has never more requests on their way; it waits before it asks for more.</summary>
    public const int Kept = 64;

    readonly Queue<long> numbers = new(player.Data.Rows(
        $"SELECT number FROM answered WHERE player = {player.Id} ORDER BY rowid", row => row.GetInt64(0)));

    /// <summary>null for a request that is new, or that changed nothing and may as well be done now.</summary>
    public byte[]? Of(long number) => numbers.Contains(number)
        ? player.Data.One<byte[]>($"SELECT frames FROM answered WHERE player = {player.Id} AND number = {number}")
        : null;

    public void Keep(long number, byte[] frames)
    {
        // a deleted account keeps nothing
        player.Data.Run($"INSERT INTO answered (player, number, frames) SELECT id, {number}, {frames} FROM account WHERE id = {player.Id}");
        numbers.Enqueue(number);
        while (numbers.Count > Kept)
            player.Data.Run($"DELETE FROM answered WHERE player = {player.Id} AND number = {numbers.Dequeue()}");
    }
}
