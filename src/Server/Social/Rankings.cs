/*
 * Stores battle results per player and board, and answers requests for a ranking with the first
 * places and the player's own place and score. Record adds up battles in the table record, where
 * ranked seasons have negative board numbers and so never mix with modes. A request goes through
 * Scores, which picks and sorts the rows for the board, and then Show, which turns a row into a
 * card. The boards for story progress and rank level read the tables stage and season instead.
 */
using Microsoft.Data.Sqlite;
using qxmsg;
using Board = qxmsg.MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R._PH;

namespace Saltwing.Server;

/// <summary>Rankings by progress in the story and by results of multiplayer battles.</summary>
public sealed class Rankings : Module
{
    /// <summary>
    /// Rows limits the cards that are sent, not the places that are counted. FewestFights applies
    /// only to the boards for ratios.
    /// </summary>
    const int Rows = 50, FewestFights = 5;

    /// <summary>Adds the result of a battle to the player's record.</summary>
    /// <param name="board">the mode, or a ranked season as a negative number</param>
    public static void Record(Player player, int board, bool won, int kills, int deaths, int assists) => player.Data.Run($"""
        INSERT INTO record (player, board, fights, wins, kills, deaths, assists)
        VALUES ({player.Id}, {board}, 1, {(won ? 1 : 0)}, {kills}, {deaths}, {assists})
        ON CONFLICT DO UPDATE SET fights = fights + 1, wins = wins + excluded.wins, kills = kills + excluded.kills,
            deaths = deaths + excluded.deaths, assists = assists + excluded.assists
        """);

    public override void Register(Registry registry) =>
        registry.Answer<MSG_QX_FIGHT_GET_PAIHANG_FIGHT, MSG_QX_FIGHT_GET_PAIHANG_FIGHT_R>((player, request, answer) =>
        {
            (answer.ePH, answer.nRankId) = ((Board)request.ePH, request.nRankId);
            // The whole ranking is loaded, so that a player in place 120 still learns his place.
            List<(int Player, int Score)> all = Scores(player.Data, answer.ePH, request.nRankId, FewestFights);
            // FindIndex gives -1 for a player who is not in the list, which becomes 0, meaning no
            // place.
            answer.nIndexSeft = all.FindIndex(row => row.Player == player.Id) + 1;
            // a player without a place sees his own result, too
            answer.nDataSeft = (answer.nIndexSeft > 0 ? all : Scores(player.Data, answer.ePH, request.nRankId, atLeast: 1))
                .Find(row => row.Player == player.Id).Score;
            // Cards are built after Take, so at most 50 players are looked up.
            answer.ltUser = [.. all.Take(Rows).Select(row => Show(player.World.Player(row.Player), row.Score))];
        });

    /// <param name="atLeast">number of battles from which a player has a place in the rankings by ratios</param>
    static List<(int Player, int Score)> Scores(Database data, Board board, int id, int atLeast)
    {
        // Each query has to select the player first and the score second. Integer division cuts
        // off the rest: 3 wins in 7 battles give 10000 * 3 / 7 = 4285, and 15 kills and assists
        // with 4 deaths give 375. No deaths count as one, which avoids a division by zero. Equal
        // scores are ordered by player id, so places do not change between requests.
        static (int, int) Read(SqliteDataReader row) => (row.GetInt32(0), row.GetInt32(1));
        // ratios are sent in hundredths
        return board switch
        {
            Board.STAGE_FIGHT_GK => data.Rows($"SELECT player, MAX(id) AS score FROM stage WHERE wins > 0 GROUP BY player ORDER BY score DESC, player", Read),
            Board.ORD_FIGHT_KILL => data.Rows($"SELECT player, kills FROM record WHERE board = {id} ORDER BY kills DESC, player", Read),
            Board.RANK_FIGHT_KILL => data.Rows($"SELECT player, kills FROM record WHERE board = {-id} ORDER BY kills DESC, player", Read),
            Board.ORD_FIGHT_WIN or Board.RANK_FIGHT_WIN => data.Rows($"""
                SELECT player, 10000 * wins / fights AS score FROM record
                WHERE board = {(board == Board.ORD_FIGHT_WIN ? id : -id)} AND fights >= {atLeast} ORDER BY score DESC, player
                """, Read),
            Board.ORD_FIGHT_KDA or Board.RANK_FIGHT_KDA => data.Rows($"""
                SELECT player, 100 * (kills + assists) / MAX(1, deaths) AS score FROM record
                WHERE board = {(board == Board.ORD_FIGHT_KDA ? id : -id)} AND fights >= {atLeast} ORDER BY score DESC, player
                """, Read),
            Board.RANK_FIGHT_LEVEL =>
                data.Rows($"SELECT player, points FROM season WHERE season = {id} AND fights > 0 ORDER BY level DESC, points DESC, player", Read),
            _ => [],
        };
    }

    /// <summary>
    /// The score travels in nTaoPaoLeft in the unit of its board, such as kills, points or
    /// hundredths.
    /// </summary>
    static _USERSHOW Show(Player player, int score)
    {
        _USERSHOW card = Card.Of(player);
        card.nTaoPaoLeft = score;
        return card;
    }
}
