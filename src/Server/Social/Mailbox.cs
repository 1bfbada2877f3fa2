using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Mails from the server, with rewards in them. Rewards that the player has not taken are given before a mail is deleted.</summary>
public sealed class Mailbox : Module
{
    const int SecondsADay = 24 * 60 * 60, DaysAway = 7;
    const char Between = '|', RankSign = '#';

    /// <summary>Key for the last day on which the player was logged in. It is stored, because a local server ends together with its game.</summary>
    const string Here = "here";

    /// <summary>Sends a mail. Only the id of its text and the words for the gaps are stored, so that the reader sees it in any language.</summary>
    /// <param name="text">id of a row of the table MailText</param>
    /// <param name="rewards">replaces the rewards of the table</param>
    public static void Write(Player player, string text, string? rewards = null, params object[] words)
    {
        Configs.MailTextData row = MailTextMgr.Instance.tableData.Get(text);
        int now = World.Now;
        player.Data.Run($"""
            INSERT INTO mail (player, created, until, title, text, rewards) VALUES ({player.Id}, {now}, {now + row.days * SecondsADay},
                {text}, {string.Join(Between, words)}, {rewards ?? row.rewards})
            """);
        Tell(player, (int)player.Data.One<long>($"SELECT last_insert_rowid()"));
    }

    /// <summary>A word for a gap that stands for the name of a rank, in the reader's language.</summary>
    public static string Rank(int level) => $"{RankSign}{level}";

    public override void Register(Registry registry)
    {
        registry.Answer<MSG_QX_EMAIL_READ, MSG_QX_EMAIL_READ_R>((player, request, answer) =>
        {
            answer.nId = request.nId;
            if (player.Data.Run($"UPDATE mail SET read = 1 WHERE id = {request.nId} AND player = {player.Id}") == 0)
                answer.e = MSG_QX_EMAIL_READ_R.NO_ID;
        });
        registry.Answer<MSG_QX_EMAIL_DEL, MSG_QX_EMAIL_DEL_R>((player, request, answer) =>
        {
            answer.nId = request.nId;
            if (!Take(player, [request.nId]))
                answer.e = MSG_QX_EMAIL_DEL_R.NO_ID;
        });
        registry.Hear<MSG_QX_EMAIL_DEL_ALL>((player, _) => Take(player, Ids(player, $"SELECT id FROM mail WHERE player = {player.Id} AND rewards <> ''")));
        registry.Hear<MSG_QX_EMAIL_DEL_READED>((player, _) =>
            Take(player, Ids(player, $"SELECT id FROM mail WHERE player = {player.Id} AND read = 1 AND rewards = ''")));
    }

    public override void Greet(Player player)
    {
        if (player.Data.Run($"INSERT OR IGNORE INTO daily (player, what, next) VALUES ({player.Id}, 'welcome', 0)") == 1)
            Write(player, "welcome");
        if (player.DaysSince(Here) is var away and >= DaysAway)
            Write(player, "back", null, away);
        NewDay(player);
    }

    /// <summary>Deletes mails that have expired, and updates the days that are left for the others.</summary>
    public override void NewDay(Player player)
    {
        player.BeginDaily(Here, World.Today);
        Take(player, Ids(player, $"SELECT id FROM mail WHERE player = {player.Id} AND until <= {World.Now}"));
        Tell(player);
    }

    /// <summary>Sends the last letter of the story after its last mission.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed == Deed.MissionWon && GamestageMgr.Instance.tableData.Find(detail)?.missionIndex == Rows.LastMission
            && player.Data.Run($"INSERT OR IGNORE INTO daily (player, what, next) VALUES ({player.Id}, 'letter', 0)") == 1)
            Write(player, "letter");
    }

    static List<int> Ids(Player player, FormattableString query) => player.Data.Rows(query, row => row.GetInt32(0));

    /// <summary>Deletes mails and gives all their rewards in one list.</summary>
    static bool Take(Player player, List<int> mails)
    {
        List<(int, int)> rewards = [];
        bool any = false;
        foreach (int mail in mails)
        {
            if (player.Data.One<string>($"SELECT rewards FROM mail WHERE id = {mail} AND player = {player.Id}") is not { } inside)
                continue;
            any = true;
            rewards.AddRange(Rewards.Parse(inside));
            player.Data.Run($"DELETE FROM mail WHERE id = {mail}");
            player.Send(new MSG_QX_EMAIL_DELETE_R { nId = mail });
        }
        // the game reveals one card after another, and the letters of a year would take it half a minute
        player.Reward(rewards, summed: true);
        return any;
    }

    /// <summary>A part of a mail in the reader's language, or the id of its text if the table does not have it.</summary>
    static string Say(string letter, string words, Func<Configs.MailTextData, string> part) => MailTextMgr.Instance.tableData.Find(letter) is { } row
        ? string.Format(CultureInfo.InvariantCulture, part(row), [.. words.Split(Between).Select(Word)])
        : letter;

    static string Word(string word) =>
        word is [RankSign, .. var level] ? RankMgr.Instance.GetRankData(int.Parse(level, CultureInfo.InvariantCulture))?.name ?? "" : word;

    static void Tell(Player player, int only = 0) => player.Data.Rows(
        $"SELECT id, created, until, read, title, text, rewards FROM mail WHERE player = {player.Id} AND ({only} = 0 OR id = {only}) ORDER BY id",
        row => new MSG_QX_EMAIL_UPDATE_R
        {
            nId = row.GetInt32(0), nCTimer = row.GetInt32(1), nLeftTimes = row.GetInt32(2) - World.Now, bReaded = row.GetByte(3),
            strTitle = Say(row.GetString(4), row.GetString(5), letter => letter.title),
            strDes = Say(row.GetString(4), row.GetString(5), letter => letter.text),
            ltData = [.. Rewards.Parse(row.GetString(6)).Select(reward => new MSG_QX_EMAIL_UPDATE_R._ITEM { nItemId = reward.Item, nItemNum = reward.Count })],
        }).ForEach(player.Send);
}
