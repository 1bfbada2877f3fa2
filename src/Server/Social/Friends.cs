/*
 * Keeps friendships, friend requests and blocks in the database and pushes changes to the games of
 * the players concerned. A friendship is two rows of the table friend, one for each direction,
 * while a row of friend_wish belongs to the player who was asked and names the asker. Requests go
 * through Wish, then Accept or EndWish; Wish calls Accept itself when the other player has already
 * asked. Tell and TellWish build their messages from the stored rows and World.Online, so data has
 * to be written before they are called.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Friends, friend requests and blocked players.</summary>
public sealed class Friends : Module
{
    /// <summary>
    /// MostWishes limits the requests that wait at one receiver, not those that one asker has sent.
    /// </summary>
    const int MostFriends = 200, MostWishes = 50, Proposed = 8, LongestNote = 60;

    /// <summary>The data of a player that others can see.</summary>
    sealed record Person(int Id, string Name, int Level, int Icon, int Rank);

    /// <summary>
    /// The direction matters: this asks whether player has blocked other, not the reverse. Wish
    /// therefore passes the asked player first and the asker's id second.
    /// </summary>
    public static bool Blocks(Player player, int other) =>
        player.Data.One<long>($"SELECT 1 FROM blocked WHERE player = {player.Id} AND other = {other}") == 1;

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_FRIEND_SEARCH, MSG_QX_FRIEND_SEARCH_R>((player, request, answer) =>
        {
            // For "маша", an exact маша sorts first (name != text is 0) and Маша after it (1), so
            // Find prefers the exact spelling. Without a match Find returns an empty tuple, whose
            // Id 0 means that nobody was found.
            string text = request.strNick.Trim();
            // SQLite only knows the capitals of English, so there may be a Маша and a маша in an old database
            int found = player.Data.Rows(
                $"SELECT id, name FROM player WHERE look = look({text}) ORDER BY name != {text}", row => (Id: row.GetInt32(0), Name: row.GetString(1)))
                .Find(other => other.Name.Equals(text, StringComparison.OrdinalIgnoreCase)).Id;
            // A name wins over an id: the text is read as a player's number only if no name
            // matched.
            if (found == 0 && int.TryParse(text, out int number))
                found = number;
            // Exactly 20 characters still pass. A player who searches for himself gets the same
            // answer as for an unknown name.
            if (text.Length is 0 or > 20)
                answer.e = MSG_QX_FRIEND_SEARCH_R.NICK_LEN_ERR;
            else if (found == player.Id || CardOf(player, found) is not { } card)
                answer.e = MSG_QX_FRIEND_SEARCH_R.NO_USER;
            else
                (answer.nFriendId, answer.strNick, answer.nLevel, answer.nIconId, answer.nRankLevel) = (card.Id, card.Name, card.Level, card.Icon, card.Rank);
        });
        // The filters run lazily, so the database is asked about candidates only until eight have
        // passed, and cards are loaded just for those.
        registry.Answer<MSG_QX_FRIEND_RECOMMEN, MSG_QX_FRIEND_RECOMMEN_R>((player, _, answer) => answer.ltUser =
        [
            .. player.World.Online.Values.Where(other => other.Id != player.Id && other.HasRole && !AreFriends(player, other.Id) && !Blocks(other, player.Id))
                .Take(Proposed).Select(other => CardOf(player, other.Id)!)
                .Select(card => new MSG_QX_FRIEND_RECOMMEN_R._USER
                {
                    nFriendId = card.Id, strNick = card.Name, nLevel = card.Level, nIconId = card.Icon, nRankLevel = card.Rank,
                }),
        ]);
        registry.Answer<MSG_QX_FRIEND_INV_ADD, MSG_QX_FRIEND_INV_ADD_R>((player, request, answer) =>
        {
            // The id goes back even with an error, so that the answer names the player it is
            // about.
            answer.nFriendId = request.nFriendId;
            answer.e = Wish(player, request.nFriendId, request.strTitle.Trim());
        });
        registry.Answer<MSG_QX_FRIEND_INV_ACCEPT, MSG_QX_FRIEND_INV_ACCEPT_R>((player, request, answer) =>
        {
            answer.nFriendId = request.nFriendId;
            answer.e = Accept(player, request.nFriendId);
        });
        registry.Answer<MSG_QX_FRIEND_INV_REJECT, MSG_QX_FRIEND_INV_REJECT_R>((player, request, answer) =>
        {
            answer.nFriendId = request.nFriendId;
            // False means that no such request was open. The asker is not told of a rejection.
            if (!EndWish(player, request.nFriendId))
                answer.e = MSG_QX_FRIEND_INV_REJECT_R.NO_INV;
        });
        // ConvertAll tries every request before Find looks for a failure, so one asker without
        // room does not hold up the rest. Find gives 0 if all succeeded, and then no extra message
        // is sent.
        registry.Answer<MSG_QX_FRIEND_INV_ACCEPT_ALL, MSG_QX_FRIEND_INV_ACCEPT_ALL_R>((player, _, _) =>
        {
            // only the answer to a single request can say why one stays open
            if (Askers(player).ConvertAll(asker => Accept(player, asker)).Find(result => result != MSG_QX_FRIEND_INV_ACCEPT_R.SUCCEED) is not 0 and var reason)
                player.Send(new MSG_QX_FRIEND_INV_ACCEPT_R { e = reason });
        });
        registry.Answer<MSG_QX_FRIEND_INV_REJECT_ALL, MSG_QX_FRIEND_INV_REJECT_ALL_R>((player, _, _) =>
            Askers(player).ForEach(asker => EndWish(player, asker)));
        registry.Answer<MSG_QX_FRIEND_DELETE, MSG_QX_FRIEND_DELETE_R>((player, request, answer) =>
        {
            answer.nFriendId = request.nFriendId;
            // Both directions go in one statement, so that no half of a friendship remains. The
            // other player gets a message of his own, because the answer reaches only the one who
            // deleted.
            if (player.Data.Run($"""
                DELETE FROM friend WHERE (player = {player.Id} AND friend = {request.nFriendId}) OR (player = {request.nFriendId} AND friend = {player.Id})
                """) == 0)
                answer.e = MSG_QX_FRIEND_DELETE_R.UNKNOWN;
            else
                player.World.Player(request.nFriendId).Send(new MSG_QX_FRIEND_DATA_DELETE_R { nFriendId = player.Id });
        });
        registry.Answer<MSG_QX_FRIEND_SET_FOLLOW, MSG_QX_FRIEND_SET_FOLLOW_R>((player, request, answer) =>
        {
            (answer.nFriendId, answer.byFollow) = (request.nFriendId, request.byFollow);
            // Only the player's own row changes, so the friend's follow mark stays as it is. Any
            // value but 0 is stored as 1, and no updated row means that the two are not friends.
            if (player.Data.Run($"UPDATE friend SET follows = {(request.byFollow == 0 ? 0 : 1)} WHERE player = {player.Id} AND friend = {request.nFriendId}") == 0)
                answer.e = MSG_QX_FRIEND_SET_FOLLOW_R.UNKNOWN;
            else
                Tell(player, request.nFriendId);
        });
        registry.Answer<MSG_QX_FRIEND_SET_BLACK, MSG_QX_FRIEND_SET_BLACK_R>((player, request, answer) =>
        {
            (answer.nFriendId, answer.byBlack) = (request.nFriendId, request.byBlack);
            // Blocking needs no friendship and does not end one. Blocking twice or lifting a block
            // that is not there counts as success.
            if (request.nFriendId == player.Id || CardOf(player, request.nFriendId) is null)
                answer.e = MSG_QX_FRIEND_SET_BLACK_R.UNKNOWN;
            else if (request.byBlack == 0)
                player.Data.Run($"DELETE FROM blocked WHERE player = {player.Id} AND other = {request.nFriendId}");
            else
                player.Data.Run($"INSERT OR IGNORE INTO blocked (player, other) VALUES ({player.Id}, {request.nFriendId})");
            // Only friends have an entry in the player's list whose block mark needs an update.
            if (answer.e == 0 && AreFriends(player, request.nFriendId))
                Tell(player, request.nFriendId);
        });
        registry.Hear<MSG_QX_FRIEND_ENTER_LEAVE_FIGHT>((player, request) =>
        {
            // Has to be set before TellFriendsOf, because Tell reads Fights to choose the status
            // that friends see.
            player.Fights = request.bEnter != 0;
            // Entering a fight clears the flag, but leaving one does not set it again: the flag
            // and true is just the flag.
            player.LetsCallsPass &= !player.Fights;
            TellFriendsOf(player);
        });
    }

    public override void Greet(Player player)
    {
        // Fills the player's own list, offline friends included. The next call goes the other way
        // and tells friends who are online about the player.
        Ids(player).ForEach(friend => Tell(player, friend));
        TellFriendsOf(player);
        foreach (int asker in Askers(player))
            TellWish(player, asker);
    }

    /// <summary>
    /// Tell takes the online mark from World.Online, so friends see the player as offline only if
    /// he has been removed from there before this call.
    /// </summary>
    public override void Leave(Player player) => TellFriendsOf(player);

    public override void Forget(Player player)
    {
        // The ids have to be read before the rows are deleted below, or nobody would be told.
        foreach (int friend in Ids(player))
            player.World.Player(friend).Send(new MSG_QX_FRIEND_DATA_DELETE_R { nFriendId = player.Id });
        // a ranked battle that the player deserts now would still tell them his new rank
        player.Data.Run($"DELETE FROM friend WHERE player = {player.Id}");
        foreach (int asked in Asked(player))
            player.World.Player(asked).Send(new MSG_QX_FRIEND_INV_DATA_DELETE_R { nFriendId = player.Id });
    }

    /// <summary>
    /// The cards are read from the database again, so the new look has to be stored before this is
    /// called, as Season.Move does with Save.
    /// </summary>
    public override void LooksNew(Player player) => TellFriendsOf(player);

    public override void HasNewName(Player player)
    {
        // An open request shows the asker's name, so it is sent again to those he asked. The roles
        // are swapped here: the asked player receives, and this player is the asker.
        foreach (int asked in Asked(player))
            TellWish(player.World.Player(asked), player.Id);
    }

    static List<int> Ids(Player player) => player.Data.Rows($"SELECT friend FROM friend WHERE player = {player.Id}", row => row.GetInt32(0));

    static List<int> Askers(Player player) => player.Data.Rows($"SELECT asker FROM friend_wish WHERE player = {player.Id}", row => row.GetInt32(0));

    /// <summary>Players who have an open request from this player.</summary>
    static List<int> Asked(Player player) => player.Data.Rows($"SELECT player FROM friend_wish WHERE asker = {player.Id}", row => row.GetInt32(0));

    static bool AreFriends(Player player, int other) =>
        player.Data.One<long>($"SELECT 1 FROM friend WHERE player = {player.Id} AND friend = {other}") == 1;

    /// <summary>
    /// Works for offline players too, as all of it is stored. A player without a row in season gets
    /// rank 0, and an unknown id gives null.
    /// </summary>
    static Person? CardOf(Player player, int id) => player.Data.Rows(
        $"SELECT name, player.level, icon, COALESCE(season.level, 0) FROM player LEFT JOIN season ON season.player = id WHERE id = {id}",
        row => new Person(id, row.GetString(0), row.GetInt32(1), row.GetInt32(2), row.GetInt32(3))).FirstOrDefault();

    static int Wish(Player player, int other, string note)
    {
        if (other == player.Id || CardOf(player, other) is null)
            return MSG_QX_FRIEND_INV_ADD_R.UNKNOWN;
        // A note of 60 characters passes and one of 61 does not. Banned words give the same error
        // as a note that is too long.
        if (note.Length > LongestNote || DirtyConfigMgr.HasBannedWords(note))
            return MSG_QX_FRIEND_INV_ADD_R.ERR_TITLE_LEN;
        if (AreFriends(player, other))
            return MSG_QX_FRIEND_INV_ADD_R.ERR_FRIENDED;
        Player asked = player.World.Player(other);
        // Together with the test for an open request below, this leaves a full list on the other
        // side as the only reason for Accept to fail, hence OTHER_FULL.
        if (IsFull(player))
            return MSG_QX_FRIEND_INV_ADD_R.SELF_FULL;
        // if both players have asked each other, both have agreed
        if (Askers(player).Contains(other))
            return Accept(player, other) == MSG_QX_FRIEND_INV_ACCEPT_R.SUCCEED ? MSG_QX_FRIEND_INV_ADD_R.SUCCEED : MSG_QX_FRIEND_INV_ADD_R.OTHER_FULL;
        if (Askers(asked).Count >= MostWishes)
            return MSG_QX_FRIEND_INV_ADD_R.ERR_INV_FULL;
        // a blocked player gets the normal answer, so as not to notice the block
        if (Blocks(asked, player.Id))
            return MSG_QX_FRIEND_INV_ADD_R.SUCCEED;
        // No inserted row means that a request is open already, and its first note is kept.
        if (player.Data.Run($"INSERT OR IGNORE INTO friend_wish (player, asker, note) VALUES ({other}, {player.Id}, {note})") == 0)
            return MSG_QX_FRIEND_INV_ADD_R.ERR_INV_EXIST;
        // Only after the insert, because TellWish reads the note from the table.
        TellWish(asked, player.Id);
        return MSG_QX_FRIEND_INV_ADD_R.SUCCEED;
    }

    static bool EndWish(Player player, int asker)
    {
        // The deleted row count doubles as the test whether the request existed.
        if (player.Data.Run($"DELETE FROM friend_wish WHERE player = {player.Id} AND asker = {asker}") == 0)
            return false;
        player.Send(new MSG_QX_FRIEND_INV_DATA_DELETE_R { nFriendId = asker });
        return true;
    }

    /// <summary>Accepts a friend request. The request stays open as long as one of the two has no room for another friend.</summary>
    static int Accept(Player player, int asker)
    {
        if (!Askers(player).Contains(asker))
            return MSG_QX_FRIEND_INV_ACCEPT_R.NO_INV;
        if (IsFull(player))
            return MSG_QX_FRIEND_INV_ACCEPT_R.SELF_FULL;
        // Both lists are checked before EndWish, since a request that is deleted first could not
        // stay open.
        if (IsFull(player.World.Player(asker)))
            return MSG_QX_FRIEND_INV_ACCEPT_R.OTHER_FULL;
        EndWish(player, asker);
        // If player 7 accepts player 9, the rows (7, 9) and (9, 7) are stored, so each finds the
        // other with a query for his own id.
        player.Data.Run($"INSERT OR IGNORE INTO friend (player, friend) VALUES ({player.Id}, {asker}), ({asker}, {player.Id})");
        Tell(player, asker);
        Tell(player.World.Player(asker), player.Id);
        return MSG_QX_FRIEND_INV_ACCEPT_R.SUCCEED;
    }

    static bool IsFull(Player player) => Ids(player).Count >= MostFriends;

    static void TellFriendsOf(Player player)
    {
        foreach (int friend in Ids(player))
        {
            // The friend is the receiver and the player is the subject. Skipping offline friends
            // here saves the queries for a card.
            if (player.World.Online.TryGetValue(friend, out Player? online))
                Tell(online, player.Id);
        }
    }

    static void Tell(Player player, int friend)
    {
        // Nothing is sent to an offline receiver or about a player who does not exist, so callers
        // need not check either.
        if (!player.IsOnline || CardOf(player, friend) is not { } card)
            return;
        // Null for a friend who is offline, who is then shown as idle.
        Player? online = player.World.Online.GetValueOrDefault(friend);
        player.Send(new MSG_QX_FRIEND_DATA_UPDATE_R
        {
            nFriendId = card.Id, strNick = card.Name, nLevel = card.Level, nIconId = card.Icon, nRankLevel = card.Rank,
            byOnline = Flag(online is not null), eStatus = online is { Fights: true } ? ECAUS.ECU_MAIN_FIGHT : ECAUS.ECU_IDLE,
            byBlack = Flag(Blocks(player, friend)),
            byFollow = Flag(player.Data.One<long>($"SELECT follows FROM friend WHERE player = {player.Id} AND friend = {friend}") == 1),
        });
    }

    static void TellWish(Player player, int asker)
    {
        if (player.IsOnline && CardOf(player, asker) is { } card)
            player.Send(new MSG_QX_FRIEND_INV_DATA_R
            {
                nFriendId = card.Id, strNick = card.Name, nLevel = card.Level, nIconId = card.Icon, nRankLevel = card.Rank,
                strTitle = player.Data.One<string>($"SELECT note FROM friend_wish WHERE player = {player.Id} AND asker = {asker}") ?? "",
                byOnline = Flag(player.World.Online.ContainsKey(asker)),
            });
    }

    static byte Flag(bool set) => set ? (byte)1 : (byte)0;
}
