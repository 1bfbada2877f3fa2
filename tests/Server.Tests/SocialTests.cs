/*
 * Runs one server per test and drives it through clients that log in by name, to check mail,
 * friend requests and private chat. A test sends a request with Ask and reads the typed answer,
 * waits with Await for news that another player's act causes, and looks in Heard for what a login
 * delivered. States that would take long to reach, such as thousands of unread messages, are
 * written straight to the database. A second Play with the same name logs the same player in again
 * and so shows what was stored.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server.Tests;

/// <summary>Mails, friends and chat between the players of one server.</summary>
public sealed class SocialTests
{
    static string NameOf(Client game) => game.Heard.OfType<MSG_QX_GAME_DATA_USERINFO_R>().Last().strNick;

    [Fact]
    public void ALetterIsPaidOnceAndWelcomesOnce()
    {
        using var server = new RunningServer();
        using (Client game = server.Play("ada"))
        {
            MSG_QX_EMAIL_UPDATE_R letter = game.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Last();
            using Client thief = server.Play("ben");
            // The letter belongs to ada. The attempt by ben gets NO_ID and must not use it up,
            // since her own deletion next returns 0.
            Assert.Equal(MSG_QX_EMAIL_DEL_R.NO_ID, thief.Ask<MSG_QX_EMAIL_DEL_R>(new MSG_QX_EMAIL_DEL { nId = letter.nId }).e);
            Assert.Equal(0, game.Ask<MSG_QX_EMAIL_DEL_R>(new MSG_QX_EMAIL_DEL { nId = letter.nId }).e);
            // Deleting the letter is what pays its 50 gold. The same id then yields NO_ID, so a
            // repeated request is not paid again.
            Assert.Equal(50, game.Last<MSG_QX_GAME_DATA_USER_GOLD_R>().nModify);
            Assert.Equal(MSG_QX_EMAIL_DEL_R.NO_ID, game.Ask<MSG_QX_EMAIL_DEL_R>(new MSG_QX_EMAIL_DEL { nId = letter.nId }).e);
        }
        using Client again = server.Play("ada");
        // Neither the deleted letter nor a second welcome may come with the next login.
        Assert.DoesNotContain(again.Heard, message => message is MSG_QX_EMAIL_UPDATE_R);
    }

    /// <summary>Money replaces the second and the third of a weapon, as when the letters are taken one by one.</summary>
    [Fact]
    public void ManyLettersAreTakenAsOneSum()
    {
        // The welcome letter of the whole game holds 500 gold and still waits beside the three
        // letters added below, so it is part of the sum.
        const int Weapon = 2005, Welcome = 500;
        using var server = new RunningServer(wholeGame: true);
        using Client game = server.Play("ada");
        int ada = game.User;
        server.Do(world =>
        {
            // Each letter holds 100 gold and one weapon, and stays valid for the next 60 seconds.
            for (int i = 0; i < 3; i++)
                world.Data.Run($"""
                    INSERT INTO mail (player, created, until, title, text, rewards)
                    VALUES ({ada}, {World.Now}, {World.Now + 60}, 'sorry', '', {$"2,100|{Weapon},1"})
                    """);
        });
        // Three weapons arrive and one is kept, so two are paid at their worth.
        int money = 2 * server.Ask(world => ShopGoodsMgr.Instance.Worth(Weapon, 1).Count);
        game.Send(new MSG_QX_EMAIL_DEL_ALL());
        // Single demands one entry for all the gold. Were a weapon worth 40, it would read 500 +
        // 300 + 80 = 880.
        Assert.Equal(Welcome + 300 + money, Assert.Single(game.Await<MSG_QX_GAME_REWARD_LIST_R>().ltData, thing => thing.nItemId == Rows.Gold).nItemNum);
    }

    [Fact]
    public void TheDaysOfALetterPassWhileTheGameStandsOpen()
    {
        const int Day = 86_400;
        using var server = new RunningServer();
        using Client game = server.Play("ada");
        int left = game.Last<MSG_QX_EMAIL_UPDATE_R>().nLeftTimes;
        server.Skip(TimeSpan.FromDays(1));
        // The client stays logged in, so the new time must come unasked. The 60 seconds of
        // tolerance cover the time the test itself takes: a letter with 200,000 seconds left may
        // now report 113,540 to 113,600.
        Assert.InRange(game.Await<MSG_QX_EMAIL_UPDATE_R>().nLeftTimes, left - Day - 60, left - Day);
    }

    /// <summary>The player's local server ended together with the game, and was started again with it.</summary>
    [Fact]
    public void APlayerWhoComesBackAfterAWeekIsGreetedOnce()
    {
        using var server = new RunningServer();
        server.Play("ada").Dispose();
        server.Restart();
        server.Skip(TimeSpan.FromDays(9));
        // The text of this letter is the number of days away, 9 as skipped above.
        using (Client back = server.Play("ada"))
            Assert.Equal("9", back.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>().Last(letter => letter.strTitle == "Back").strDes);
        using Client again = server.Play("ada");
        // The letter was not deleted, so it comes again with this login, but no second one may
        // stand beside it.
        Assert.Single(again.Heard.OfType<MSG_QX_EMAIL_UPDATE_R>(), letter => letter.strTitle == "Back");
    }

    [Fact]
    public void EachPlayerReadsHisOwnLanguage()
    {
        using var server = new RunningServer(wholeGame: true);
        // The player first logs in with Chinese. The later logins use the same name, so the
        // English round shows that title and activity follow the language of the present login,
        // not that of the first.
        server.Play("mei", Language.zhCN).Dispose();
        foreach ((Language language, string title, string activity) in new[]
        {
            (Language.enUS, "Welcome aboard", "Pilot's path"), (Language.zhCN, "欢迎加入", "飞行员之路"),
        })
        {
            using Client game = server.Play("mei", language);
            Assert.Equal(title, game.Last<MSG_QX_EMAIL_UPDATE_R>().strTitle);
            Assert.Equal(activity, game.Last<MSG_QX_ACT_ACTDATA_UPDATE_R>().ltActData[0].strName);
        }
    }

    [Fact]
    public void AFriendshipHasTwoSidesAndABlockedPlayerIsNotHeard()
    {
        using var server = new RunningServer();
        using Client ada = server.Play("ada");
        (int adaId, string adaName) = (ada.User, NameOf(ada));
        int benId;
        using (Client ben = server.Play("ben"))
        {
            benId = ben.User;
            Assert.Equal(adaId, ben.Ask<MSG_QX_FRIEND_SEARCH_R>(new MSG_QX_FRIEND_SEARCH { strNick = adaName }).nFriendId);
            // A request to oneself is refused as UNKNOWN.
            Assert.Equal(MSG_QX_FRIEND_INV_ADD_R.UNKNOWN, ben.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = benId }).e);
            Assert.Equal(0, ben.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = adaId }).e);
            Assert.Equal(MSG_QX_FRIEND_INV_ADD_R.ERR_INV_EXIST, ben.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = adaId }).e);
            // Only the receiver can accept: ben sent the request himself and has none from ada.
            Assert.Equal(MSG_QX_FRIEND_INV_ACCEPT_R.NO_INV, ben.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = adaId }).e);
            Assert.Equal(0, ada.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = benId }).e);
            Assert.Equal(adaId, ben.Await<MSG_QX_FRIEND_DATA_UPDATE_R>().nFriendId);
            ben.Send(new MSG_QX_FRIEND_ENTER_LEAVE_FIGHT { bEnter = 1 });
            Assert.Equal(benId, ada.Await<MSG_QX_FRIEND_DATA_UPDATE_R>(friend => friend.eStatus == ECAUS.ECU_MAIN_FIGHT).nFriendId);
        }
        // Ben left without reporting the end of his fight, so the lost connection itself must set
        // him back to idle.
        Assert.Equal(ECAUS.ECU_IDLE, ada.Await<MSG_QX_FRIEND_DATA_UPDATE_R>(friend => friend.byOnline == 0).eStatus);

        // a private message is stored until its reader has seen it
        int Say(Client who, int reader, string text) =>
            (int)who.Ask<MSG_QX_FRIEND_CHAT_R>(new MSG_QX_FRIEND_CHAT { eChannel = MSG_QX_FRIEND_CHAT._CHANNEL.PRIVATE, nRecvId = reader, strChat = text }).e;
        Assert.Equal(0, Say(ada, benId, "[b]soup[/b]"));
        Assert.Equal((int)MSG_QX_FRIEND_CHAT_R._ERR.ERR_CHAT, Say(ada, benId, "   "));
        Assert.Equal((int)MSG_QX_FRIEND_CHAT_R._ERR.ERR_CHAT, Say(ada, benId, "hello\nBen  Level 9\nI give up"));
        Assert.Equal((int)MSG_QX_FRIEND_CHAT_R._ERR.ERR_CHAT, Say(ada, benId, new string('x', 10_000)));
        using Client back = server.Play("ben");
        // Ben was offline when ada wrote. Single also shows that the three refused texts were not
        // stored.
        Assert.Equal("[b]soup[/b]", Assert.Single(back.Heard.OfType<MSG_QX_FRIEND_DATA_CHAT_R>()).strChat);
        Assert.Equal(0, back.Ask<MSG_QX_FRIEND_SET_BLACK_R>(new MSG_QX_FRIEND_SET_BLACK { nFriendId = adaId, byBlack = 1 }).e);
        // The sender gets 0 as usual and so does not learn of the block.
        Assert.Equal(0, Say(ada, benId, "hello?"));
        Assert.Equal(0, back.Ask<MSG_QX_FRIEND_DELETE_R>(new MSG_QX_FRIEND_DELETE { nFriendId = adaId }).e);
        // The deletion was asked for after the blocked message, so that message would have arrived
        // by now. The check needs a Heard that no longer holds the soup message from the login.
        Assert.DoesNotContain(back.Heard, message => message is MSG_QX_FRIEND_DATA_CHAT_R);
        // The deletion by ben also takes him off the list of ada.
        Assert.Equal(benId, ada.Await<MSG_QX_FRIEND_DATA_DELETE_R>().nFriendId);
    }

    [Fact]
    public void AFriendRequestTakesTheNewNameOfItsSender()
    {
        using var server = new RunningServer();
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        ada.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = ben.User });
        ada.Ask<MSG_QX_GAME_USER_MODIFY_NICK_R>(new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "Sandpiper" });
        // Passes over the first notice, which has the old name; the next one is the renewed
        // request.
        ben.Await<MSG_QX_FRIEND_INV_DATA_R>();
        Assert.Equal("Sandpiper", ben.Await<MSG_QX_FRIEND_INV_DATA_R>().strNick);
    }

    [Fact]
    public void APlayerWhoWasAwayForLongFindsTheLatestMessages()
    {
        using var server = new RunningServer();
        // Gives the number of ben before he has logged in, so that messages can wait for him.
        int ben = server.NumberOf("ben");
        using Client ada = server.Play("ada");
        int sender = ada.User;
        // Writes 200 lines with the times 1 to 200, older than the message that ada sends next.
        server.Ask(world => world.Data.Run($"""
            WITH RECURSIVE line(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM line WHERE n < 200)
                INSERT INTO unread (sender, reader, time, text) SELECT {sender}, {ben}, n, 'line ' || n FROM line
            """));
        ada.Ask<MSG_QX_FRIEND_CHAT_R>(new MSG_QX_FRIEND_CHAT { eChannel = MSG_QX_FRIEND_CHAT._CHANNEL.PRIVATE, nRecvId = ben, strChat = "tonight at eight" });
        using Client back = server.Play("ben");
        List<string> lines = [.. back.Heard.OfType<MSG_QX_FRIEND_DATA_CHAT_R>().Select(line => line.strChat)];
        Assert.Equal((200, "line 2", "tonight at eight"), (lines.Count, lines[0], lines[^1]));
    }

    /// <summary>The player's friends have written to him for months.</summary>
    [Fact]
    public void APlayerWithThousandsOfUnreadMessagesCanLogIn()
    {
        const int Lines = 5000;
        using var server = new RunningServer();
        int ada = server.NumberOf("ada"), ben = server.NumberOf("ben");
        server.Ask(world => world.Data.Run($"""
            WITH RECURSIVE line(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM line WHERE n < {Lines})
                INSERT INTO unread (sender, reader, time, text) SELECT {ben}, {ada}, n, {new string('x', 200)} FROM line
            """));
        using Client back = server.Play("ada");
        Assert.Equal(Lines, back.Heard.OfType<MSG_QX_FRIEND_DATA_CHAT_R>().Count());
    }

    /// <summary>
    /// SQLite by itself folds only the capitals of ASCII, so these names need more than its own
    /// comparison. The Greek one also rules out plain lower case: Σ becomes σ, but the name ends in
    /// ς, while both share the capital Σ.
    /// </summary>
    [Theory]
    [InlineData("Маша", "маша")]
    [InlineData("Élodie", "élodie")]
    [InlineData("Νίκος", "ΝΊΚΟΣ")]
    public void APlayerIsFoundWithoutRegardToCapitals(string name, string typed)
    {
        using var server = new RunningServer();
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        int adaId = ada.User;
        Assert.Equal(0, (int)ada.Ask<MSG_QX_GAME_USER_MODIFY_NICK_R>(new MSG_QX_GAME_USER_MODIFY_NICK { strNick = name }).e);
        Assert.Equal(adaId, ben.Ask<MSG_QX_FRIEND_SEARCH_R>(new MSG_QX_FRIEND_SEARCH { strNick = typed }).nFriendId);
    }

    [Fact]
    public void FriendsSeeANewNameAndANewFaceAtOnce()
    {
        using var server = new RunningServer();
        using Client ada = server.Play("ada"), ben = server.Play("ben");
        (int adaId, int benId) = (ada.User, ben.User);
        Assert.Equal(adaId, ben.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = adaId, strTitle = "hello, it is me" }).nFriendId);
        Assert.Equal("hello, it is me", ada.Await<MSG_QX_FRIEND_INV_DATA_R>().strTitle);
        ada.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = benId });

        // The spaces around the name are cut off, and the answer carries the trimmed form.
        Assert.Equal("Red Baron", ada.Ask<MSG_QX_GAME_USER_MODIFY_NICK_R>(new MSG_QX_GAME_USER_MODIFY_NICK { strNick = " Red Baron " }).strNick);
        Assert.Equal(adaId, ben.Await<MSG_QX_FRIEND_DATA_UPDATE_R>(friend => friend.strNick == "Red Baron").nFriendId);
        // a player who keeps the old name pays nothing
        ada.Ask<MSG_QX_GAME_USER_MODIFY_NICK_R>(new MSG_QX_GAME_USER_MODIFY_NICK { strNick = "Red Baron" });
        Assert.DoesNotContain(ada.Heard, static message => message is MSG_QX_GAME_DATA_USER_DIA_R);
        const int Face = 7002;
        server.Ask(world => world.Player(adaId).Give(Face, 1));
        Assert.Equal(Face, ada.Await<MSG_QX_GAME_DATA_USER_ICON_R>().nIconId);
        Assert.Equal(adaId, ben.Await<MSG_QX_FRIEND_DATA_UPDATE_R>(friend => friend.nIconId == Face).nFriendId);
        // The first connection ends before the next login, so name and face must come from what
        // the server keeps.
        ada.Dispose();
        using Client again = server.Play("ada");
        Assert.Equal(("Red Baron", Face), (again.Last<MSG_QX_GAME_DATA_USERINFO_R>().strNick, again.Last<MSG_QX_GAME_DATA_USERINFO_R>().nIconId));
    }

    [Fact]
    public void NobodyGetsMoreFriendsThanTheListHolds()
    {
        using var server = new RunningServer();
        using Client ada = server.Play("ada"), ben = server.Play("ben"), cleo = server.Play("cleo");
        int adaId = ada.User, cleoId = cleo.User;
        // Fills the list of ada with the invented accounts 1 to 199, one below the limit. The real
        // players must have numbers from 200 on, or "id < 200" would take them in as well.
        server.Ask(world => world.Data.Run($"""
            WITH RECURSIVE number(n) AS (SELECT 1 UNION ALL SELECT n + 1 FROM number WHERE n < 199)
                INSERT INTO account SELECT n, zeroblob(n), 0 FROM number;
            INSERT INTO player (id, name, created) SELECT id, 'friend' || id, 0 FROM account WHERE id < 200;
            INSERT INTO friend (player, friend) SELECT {adaId}, id FROM account WHERE id < 200;
            """));
        int Friends() => (int)server.Ask(world => world.Data.One<long>($"SELECT COUNT(*) FROM friend WHERE player = {adaId}"));
        foreach (Client asker in new[] { ben, cleo })
            Assert.Equal(0, asker.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = adaId }).e);

        // Two requests wait for one free place: 199 + 1 = 200, and the other is answered with
        // SELF_FULL.
        ada.Ask<MSG_QX_FRIEND_INV_ACCEPT_ALL_R>(new MSG_QX_FRIEND_INV_ACCEPT_ALL());
        Assert.Equal(200, Friends());
        Assert.Equal(MSG_QX_FRIEND_INV_ACCEPT_R.SELF_FULL, ada.Last<MSG_QX_FRIEND_INV_ACCEPT_R>().e);
        Assert.Equal(MSG_QX_FRIEND_INV_ACCEPT_R.SELF_FULL, ada.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = cleoId }).e);
        Assert.Equal(MSG_QX_FRIEND_INV_ADD_R.SELF_FULL, ada.Ask<MSG_QX_FRIEND_INV_ADD_R>(new MSG_QX_FRIEND_INV_ADD { nFriendId = cleoId }).e);
        Assert.Equal(200, Friends());

        // the friend request has waited until there was room
        ada.Ask<MSG_QX_FRIEND_DELETE_R>(new MSG_QX_FRIEND_DELETE { nFriendId = 1 });
        // One friend less leaves 199, so the request of cleo, refused twice but not deleted, now
        // fits.
        Assert.Equal(0, ada.Ask<MSG_QX_FRIEND_INV_ACCEPT_R>(new MSG_QX_FRIEND_INV_ACCEPT { nFriendId = cleoId }).e);
    }
}
