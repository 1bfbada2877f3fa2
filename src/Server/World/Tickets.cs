using System.Security.Cryptography;

namespace Saltwing.Server;

/// <summary>The login server gives each login a random number; the game server lets in only who brings it along.</summary>
public sealed class Tickets
{
    private readonly Dictionary<int, int> checks = [];

    public int Issue(int account) => checks[account] = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public bool Fits(int account, int check) => check != 0 && checks.TryGetValue(account, out int issued) && issued == check;

    public void Revoke(int account) => checks.Remove(account);
}
