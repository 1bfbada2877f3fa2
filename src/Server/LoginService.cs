using System.Security.Cryptography;
using System.Text;
using qxmsg;
using Saltwing.Protocol;

namespace Saltwing.Server;

/// <summary>
/// Finds the account that belongs to a game's secret, and directs the game to the game server. An unknown secret gets a new account, which is stored when the
/// player creates a role. The secret itself is never stored: a thief who reads the database cannot log in with it.
/// </summary>
public sealed class LoginService(World world, Func<int> gamePort) : IService
{
    /// <summary>Shortest secret that is accepted. Shorter ones could be guessed.</summary>
    const int ShortestSecret = 16;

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
            int account = Account(SHA256.HashData(Encoding.UTF8.GetBytes(request.strOpenId)));
            answer = new()
            {
                nUserId = account, nGameId = 1, nCheckId = world.Tickets.Issue(account), wPort = (ushort)gamePort(), strURL = link.Address.ToString(),
            };
        }
        world.Outbox.Post(link, answer);
    }

    int Account(byte[] secret)
    {
        long known = world.Data.One<long>($"SELECT id FROM account WHERE secret = {secret}");
        return known != 0 ? (int)known : world.Newcomers.NumberOf(secret);
    }

    public void Left(Link link)
    {
    }
}
