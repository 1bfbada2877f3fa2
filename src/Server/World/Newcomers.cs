using System.Net;

namespace Saltwing.Server;

/// <summary>
/// People with a new secret who have not created a role yet. They are kept in memory only, so strangers who just connect cost no disk space. They keep their
/// account number until they have a role or disconnect.
/// </summary>
public sealed class Newcomers(Database data)
{
    /// <summary>Number of accounts that one address can open at once, enough for a household. <see cref="ASecond"/> is the rate after that.</summary>
    const int Household = 20;
    const double ASecond = 1 / 30.0;

    readonly Dictionary<IPAddress, Allowance> allowances = [];
    readonly Dictionary<string, int> numbers = [];
    readonly Dictionary<int, string> secrets = [];
    readonly HashSet<int> opened = [];
    readonly Stack<int> free = [];
    int last = (int)data.One<long>($"SELECT seq FROM sqlite_sequence WHERE name = 'account'");

    /// <param name="secret">the secret's hash</param>
    public int NumberOf(byte[] secret)
    {
        string key = Convert.ToHexString(secret);
        if (!numbers.TryGetValue(key, out int number))
        {
            number = free.TryPop(out int old) ? old : ++last;
            (numbers[key], secrets[number]) = (number, key);
        }
        return number;
    }

    /// <summary>Whether another account may be opened from an address. This machine itself has no limit.</summary>
    public bool MayOpen(Place place)
    {
        if (place.IsOnThisMachine)
            return true;
        if (!allowances.TryGetValue(place.Address, out Allowance? allowance))
            allowances[place.Address] = allowance = new Allowance(Household, ASecond);
        return allowance.Take();
    }

    /// <summary>Stores the account of a newcomer who is about to get a role. Older servers stored accounts before that, so it may exist already.</summary>
    public void Open(int number)
    {
        if (!secrets.TryGetValue(number, out string? key))
            return;
        data.Run($"INSERT INTO account (id, secret, created) VALUES ({number}, {Convert.FromHexString(key)}, {World.Now})");
        opened.Add(number);
    }

    public void Forget(int number)
    {
        if (!secrets.Remove(number, out string? key))
            return;
        numbers.Remove(key);
        // the number of an account that was deleted since is not used again: friends may still write to it
        if (!opened.Remove(number))
            free.Push(number);
    }
}
