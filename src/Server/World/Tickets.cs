using System.Security.Cryptography;

namespace Saltwing.Server;

/// <summary>
/// Random numbers that the login server gives to each login. The game server only lets in a game that brings its number, once and within a short time, so a
/// number can be neither guessed nor used again.
/// </summary>
public sealed class Tickets
{
    const int SecondsToUse = 30;

    readonly Dictionary<int, (int Check, long Ends)> tickets = [];

    public int Issue(int account)
    {
        int check = RandomNumberGenerator.GetInt32(1, int.MaxValue);
        tickets[account] = (check, Environment.TickCount64 + SecondsToUse * 1000);
        return check;
    }

    public bool Redeem(int account, int check) => check != 0 && tickets.TryGetValue(account, out var ticket)
        && ticket.Check == check && ticket.Ends > Environment.TickCount64 && tickets.Remove(account);

    /// <summary>Whether the account has a ticket that was not used yet.</summary>
    public bool IsOpen(int account) => tickets.ContainsKey(account);

    public void Revoke(int account) => tickets.Remove(account);

    /// <summary>Removes the tickets that were not used in time and returns their accounts.</summary>
    public List<int> End()
    {
        long now = Environment.TickCount64;
        List<int> ended = [.. tickets.Where(ticket => ticket.Value.Ends <= now).Select(ticket => ticket.Key)];
        ended.ForEach(account => tickets.Remove(account));
        return ended;
    }
}
