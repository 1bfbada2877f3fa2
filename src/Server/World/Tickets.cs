using System.Security.Cryptography;

namespace Saltwing.Server;

/// <summary>The login server gives each login a random number; the game server lets in only who brings it along, soon, and only
/// once. So there is nothing to guess, and nothing to use again while the player is logged in.</summary>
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

    public void Revoke(int account) => tickets.Remove(account);

    /// <summary>Throws away what was not used in time, and says whose it was.</summary>
    public List<int> End()
    {
        long now = Environment.TickCount64;
        List<int> ended = [.. tickets.Where(ticket => ticket.Value.Ends <= now).Select(ticket => ticket.Key)];
        ended.ForEach(account => tickets.Remove(account));
        return ended;
    }
}
