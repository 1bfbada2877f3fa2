using System.Security.Cryptography;
using System.Text;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// Turns the secret that a game keeps into an account and sends the game on. A secret that was never used leads to a
/// new account, which begins with its role. The secret itself is never stored: a thief who reads the database cannot log in with it.
/// </summary>
public sealed class LoginService(World world, ServerKey key, Func<int> gamePort) : IService
{
    /// <summary>Below this, secrets could be found by trying.</summary>
    const int ShortestSecret = 16;

    Dictionary<string, int>? proofs;

    public void Frame(Link link, ReadOnlySpan<byte> frame)
    {
        var request = new MSG_QX_LOGIN_USER_OPENID();
        if (FrameReader.IdOf(frame) != request.MsgId || !request.Unpack(frame))
        {
            link.Close();
            return;
        }
        var answer = new MSG_QX_LOGIN_USER_OPENID_R { e = MSG_QX_LOGIN_USER_OPENID_R.UNKNOWN };
        if (request.strOpenId.Length >= ShortestSecret)
        {
            int account = Account(SHA256.HashData(Encoding.UTF8.GetBytes(request.strOpenId)), request.strToken);
            answer = new()
            {
                nUserId = account, nGameId = 1, nCheckId = world.Tickets.Issue(account), wPort = (ushort)gamePort(), strURL = link.Address.ToString(),
            };
        }
        world.Outbox.Post(link, answer);
    }

    int Account(byte[] secret, string proof)
    {
        long known = world.Data.One<long>($"SELECT id FROM account WHERE secret = {secret}");
        return known != 0 ? (int)known : proof.Length > 0 && MoveOld(proof, secret) is { } old ? old : world.Newcomers.NumberOf(secret);
    }

    /// <summary>Accounts from the days when a player had the same secret on every server get one of this server's own.</summary>
    int? MoveOld(string proof, byte[] secret)
    {
        if (key.Identity is not { } server)
            return null;
        proofs ??= world.Data.Rows($"SELECT id, secret FROM account", row => (Id: row.GetInt32(0), Secret: row.GetFieldValue<byte[]>(1)))
            .ToDictionary(account => ServerIdentity.ProofFor(server, account.Secret), account => account.Id);
        if (!proofs.Remove(proof, out int old))
            return null;
        world.Data.Run($"UPDATE account SET secret = {secret} WHERE id = {old}");
        return old;
    }

    public void Left(Link link)
    {
    }
}
