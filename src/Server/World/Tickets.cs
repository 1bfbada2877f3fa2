using System.Security.Cryptography;

namespace Saltwing.Server;

/// <summary>The login server gives each login a random number; the game server lets in only who brings it along, and only
/// once. So there is nothing to guess and nothing to use again while somebody plays.</summary>
public sealed class Tickets
{
    private readonly Dictionary<int, int> checks = [];

    public int Issue(int account) => checks[account] = RandomNumberGenerator.GetInt32(1, int.MaxValue);

    public bool Redeem(int account, int check) => check != 0 && checks.GetValueOrDefault(account) == check && checks.Remove(account);

    public void Revoke(int account) => checks.Remove(account);
}
