/*
 * Real servers are hosted here and the game logs in to them over the local address. Each visit is
 * an OnlineGame of its own, disposed before the next, so that only the servers and a given profile
 * or secret carry anything over. Accounts are told apart by their number in the first test, and by
 * name and IsNewClient in the second. IsElsewhere decides whether the game treats a server as home
 * or as a friend's.
 */
namespace Saltwing.Game.Tests.Net;

/// <summary>
/// Playing on a friend's server. The connection is encrypted, no server gets a secret that is valid on another one, and the game notices when another server
/// has the same address.
/// </summary>
public sealed class FriendServerTests
{
    /// <summary>Logs in with a profile that already has an account, and returns its number.</summary>
    static int Enter(HostedServer server, string secret, bool elsewhere, string? key = null)
    {
        using var game = new OnlineGame(server.LoginPort);
        Session.Get<ServerSettings>().IsElsewhere = elsewhere;
        GameDataManager.basicPlayerInfo.guid = secret;
        if (key is not null)
        {
            // on the last visit, another server had this address
            Settings.ServerKey.Of("127.0.0.1").Value = key;
            // the question waits for the end of a battle
            LinkTests.Fight(true);
            TcpManager.Instance.OnLogin();
            game.Until(() => !TcpManager.Instance.loginInProgress);
            // The login has stopped because of the other key, but no window may open during the
            // fight. It appears on the way to the lobby.
            Assert.Empty(World.Current.Ui.Windows.OfType<NoticeWindow>());
            LinkTests.Fight(false);
            BroadcastMsg.Instance.BroadcastEvent(SceneMgr.EnteringLobby);
            Assert.False(TcpManager.ServerConnectState);
            // Confirming accepts the new key and lets the login go on, which the wait below relies
            // on.
            World.Current.Ui.Windows.OfType<NoticeWindow>().Single().OnConfirm();
        }
        else
            TcpManager.Instance.OnLogin();
        game.Until(() => GameDataManager.IsNewClient || GameDataManager.basicPlayerInfo.strNick is { Length: > 0 });
        // A new client has no account until it has asked for a nickname, so its number can be read
        // only after this exchange.
        if (GameDataManager.IsNewClient)
            game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GET_RANDOM_NICKNAME));
        // The key is remembered only for servers elsewhere.
        Assert.Equal(elsewhere, Settings.ServerKey.Of("127.0.0.1").Value.Length > 0);
        return GameDataManager.basicPlayerInfo.nUserId;
    }

    [Fact]
    public void AServerHasASecretOfItsOwnAndAnotherKeyIsAskedAbout()
    {
        string secret = DesktopSecret(), other = DesktopSecret();
        using var server = new HostedServer();
        int mine = Enter(server, secret, elsewhere: true);
        // With the same secret on the same server, home and elsewhere lead to two accounts, so the
        // secret itself is not what a friend's server gets.
        Assert.NotEqual(mine, Enter(server, secret, elsewhere: false));
        Assert.Equal(mine, Enter(server, secret, elsewhere: true, key: "another"));
        Assert.NotEqual(mine, Enter(server, other, elsewhere: true));
    }

    /// <summary>One player, one profile, two real servers.</summary>
    [Fact]
    public void AnAccountAtHomeOutlivesTheOneThatIsDeletedAtAFriends()
    {
        using HostedServer home = new(), friend = new();
        string profile = Path.GetTempFileName();
        // Only the unused name is needed: the first visit must start without a profile.
        File.Delete(profile);
        (string Name, bool New) Visit(HostedServer server, bool elsewhere, bool deletes)
        {
            using var game = new OnlineGame(server.LoginPort, profile);
            Session.Get<ServerSettings>().IsElsewhere = elsewhere;
            TcpManager.Instance.OnLogin();
            game.Until(() => GameDataManager.IsNewClient || GameDataManager.basicPlayerInfo.strNick is { Length: > 0 });
            if (GameDataManager.IsNewClient)
                game.Hear(ReceiveMsg.RECEIVE_CONNECT_GAME, () => BroadcastMsg.Instance.BroadcastEvent(ReceiveMsg.SEND_GET_RANDOM_NICKNAME));
            if (deletes)
            {
                Requests.NetSendAccountCancellation();
                // The game must stay open until the deletion is answered, or the next visit could
                // still find the account.
                game.Until(() => !TcpManager.Instance.EndsAccount);
            }
            return (GameDataManager.basicPlayerInfo.strNick!, GameDataManager.IsNewClient);
        }

        string name = Visit(home, elsewhere: false, deletes: false).Name;
        Assert.True(Visit(friend, elsewhere: true, deletes: true).New);
        // The name from the first visit is still there after the deletion at the friend's. This
        // visit then deletes the account at home as well, for the last check.
        Assert.Equal((name, false), Visit(home, elsewhere: false, deletes: true));
        // The friend's server has forgotten the deleted account and makes a new one, which the
        // next visit finds again.
        Assert.True(Visit(friend, elsewhere: true, deletes: false).New);
        Assert.False(Visit(friend, elsewhere: true, deletes: false).New);
        Assert.True(Visit(home, elsewhere: false, deletes: false).New);
        File.Delete(profile);
    }

    /// <summary>
    /// Two identifiers of 32 hexadecimal digits give 64 characters.
    /// </summary>
    static string DesktopSecret() => Guid.NewGuid().ToString("N") + Guid.NewGuid().ToString("N");
}
