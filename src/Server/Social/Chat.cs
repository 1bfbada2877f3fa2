/*
 * Checks, limits and delivers chat lines for public, team and private channels. A request passes
 * the text checks, then MaySpeak, then Say, which picks the receivers by channel. Public and team
 * lines go through Tell and are not stored. Private lines are stored in the table of unread lines
 * as well as sent; Greet sends the stored ones again at each greeting until the game asks to
 * delete those of a sender.
 */
using qxmsg;
using Saltwing.Tables;
using Channel = qxmsg.MSG_QX_FRIEND_DATA_CHAT_R._CHANNEL;
using Result = qxmsg.MSG_QX_FRIEND_CHAT_R._ERR;

namespace Saltwing.Server;

/// <summary>Delivers chat messages. Private messages are stored until their reader has seen them, the latest ones of each sender.</summary>
public sealed class Chat : Module
{
    const int LongestLine = 200, LinesAMinute = 20, Minute = 60_000, MostUnread = 200;

    /// <summary>Times at which each player has spoken within the last minute, in milliseconds.</summary>
    readonly Dictionary<int, Queue<long>> spoken = [];

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_FRIEND_CHAT, MSG_QX_FRIEND_CHAT_R>((player, request, answer) =>
        {
            // Trimming comes first, so a line of blanks counts as empty. The text is checked
            // before MaySpeak, so a line refused here does not use up one of the player's twenty.
            string text = request.strChat.Trim();
            // the game sends one line; with more, a changed game could write in the name of others
            if (text.Length is 0 or > LongestLine || text.Any(char.IsControl) || DirtyConfigMgr.HasBannedWords(text))
                answer.e = Result.ERR_CHAT;
            else if (!MaySpeak(player))
                answer.e = Result.ERR_TIME;
            else
                answer.e = Say(player, (Channel)request.eChannel, request.nRecvId, text);
        });
        // This is how stored lines count as read. Greet deletes nothing itself, so lines stay if
        // the connection breaks before the game has asked for this.
        registry.Answer<MSG_QX_FRIEND_DELETE_CHAT, MSG_QX_FRIEND_DELETE_CHAT_R>((player, request, _) =>
            player.Data.Run($"DELETE FROM unread WHERE reader = {player.Id} AND sender = {request.nSendId}"));
    }

    /// <summary>
    /// Lines go out in the order in which they were written and with their stored time, but with
    /// the sender's present name, level and icon.
    /// </summary>
    public override void Greet(Player player) => player.Data.Rows(
        $"SELECT sender, time, text FROM unread WHERE reader = {player.Id} ORDER BY id", row =>
            (Sender: row.GetInt32(0), Time: row.GetInt32(1), Text: row.GetString(2)))
        .ForEach(line => player.Send(Line(player.World.Player(line.Sender), Channel.PRIVATE, player.Id, line.Text, line.Time)));

    public override void Leave(Player player) => spoken.Remove(player.Id);

    bool MaySpeak(Player player)
    {
        if (!spoken.TryGetValue(player.Id, out Queue<long>? times))
            spoken[player.Id] = times = [];
        // Times are queued in rising order, so the loop can stop at the first one that is recent
        // enough. After twenty lines at seconds 0 to 19, the next is accepted once more than 60
        // seconds have passed since the first.
        while (times.TryPeek(out long first) && Environment.TickCount64 - first > Minute)
            times.Dequeue();
        // A refused try is not queued, so trying again does not lengthen the wait.
        if (times.Count >= LinesAMinute)
            return false;
        times.Enqueue(Environment.TickCount64);
        return true;
    }

    static Result Say(Player player, Channel channel, int reader, string text)
    {
        MSG_QX_FRIEND_DATA_CHAT_R line = Line(player, channel, reader, text, World.Now);
        switch (channel)
        {
            case Channel.PUBLIC:
                Tell(player, player.World.Online.Values.Where(other => other.HasRole), line);
                return Result.SUCCEED;
            // Each module may name mates of the player. The player is added by hand so as to see
            // the own line, and Tell removes anyone named twice.
            case Channel.TEAM or Channel.TEAMEX:
                Tell(player, player.World.Modules.SelectMany(module => module.Mates(player)).Append(player), line);
                return Result.SUCCEED;
            // Writing to oneself or to a player without a role does not match and ends in UNKNOWN.
            case Channel.PRIVATE when reader != player.Id && player.World.Player(reader) is { HasRole: true } other:
                // a blocked sender still gets the own message back, so as not to notice the block
                if (!Friends.Blocks(other, player.Id))
                {
                    player.Data.Run($"INSERT INTO unread (sender, reader, time, text) VALUES ({player.Id}, {reader}, {World.Now}, {text})");
                    // Keeps the newest 200 lines of this sender for this reader: the offset skips
                    // them and the rest are deleted. With 201 stored, the oldest one goes. A limit
                    // of -1 means no limit in SQLite, which accepts an offset only after a limit.
                    player.Data.Run($"""
                        DELETE FROM unread WHERE id IN
                            (SELECT id FROM unread WHERE reader = {reader} AND sender = {player.Id} ORDER BY id DESC LIMIT -1 OFFSET {MostUnread})
                        """);
                    other.Send(Line(player, channel, reader, text, line.nTimer));
                }
                player.Send(line);
                return Result.SUCCEED;
            default:
                return Result.UNKNOWN;
        }
    }

    static void Tell(Player speaker, IEnumerable<Player> all, MSG_QX_FRIEND_DATA_CHAT_R line)
    {
        // The speaker gets the line back in any case, others only if they do not block the
        // speaker. ToList ends the walk through the players before the first line is sent, so
        // sending cannot disturb it.
        foreach (Player other in all.Distinct().Where(other => other == speaker || !Friends.Blocks(other, speaker.Id)).ToList())
            other.Send(Line(speaker, line.eChannel, line.nRecvId, line.strChat, line.nTimer));
    }

    /// <summary>
    /// Reads the speaker's details anew for each line. The left join keeps players without a season
    /// row, who get rank level 0. First throws if the speaker has no row in the player table.
    /// </summary>
    static MSG_QX_FRIEND_DATA_CHAT_R Line(Player speaker, Channel channel, int reader, string text, int time) => speaker.Data.Rows(
        $"SELECT name, player.level, icon, COALESCE(season.level, 0) FROM player LEFT JOIN season ON season.player = id WHERE id = {speaker.Id}", row =>
            new MSG_QX_FRIEND_DATA_CHAT_R
        {
            nSendId = speaker.Id, nRecvId = reader, eChannel = channel, strChat = text, strNick = row.GetString(0), nLevel = row.GetInt32(1),
            nIconId = row.GetInt32(2), nRankLevel = row.GetInt32(3), nTimer = time, bOnline = speaker.IsOnline ? (byte)1 : (byte)0,
        }).First();
}
