using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Pays players for multiplayer battles.</summary>
public static class MatchPay
{
    const int Won = 3, GradeB = 311, Grades = 4;

    /// <summary>A player must have flown this share of the battle to get items, too.</summary>
    const double Half = 0.5;

    /// <param name="points">the player's score, including points for strongholds</param>
    /// <param name="seconds">seconds that the player was in the air</param>
    /// <param name="share">share of the whole battle that the player has flown</param>
    /// <param name="left">true when the player left early: the pay then appears in the reward window, because the player does not see the results</param>
    /// <returns>experience and gold</returns>
    public static (int Exp, int Gold) Give(Player player, int plane, bool ranked, bool won, int kills, int points, int seconds, double share, int room,
        bool left = false)
    {
        if (BattlePayMgr.Instance.tableData.Find((ranked ? "ranked" : "match") + (won ? "Won" : "Lost")) is not { } pay || seconds < pay.shortest
            && !player.World.InHaste)
            return default;
        int Of(int whole) => (int)Math.Round(whole * share);
        // the player was called into the battle but hardly took part
        if (Of(pay.gold) == 0)
            return default;
        (int times, int planeExp) = BattlePay.Rest(player, Of(pay.planeExp));
        (int once, int goldOnce) = (Of(pay.exp), Of(pay.gold));
        (int exp, int gold) = (times * once, times * goldOnce);
        points += won ? Won : 0;
        int grade = 1;
        while (grade < Grades && points >= parameterMagr.Instance.GetById(GradeB + grade - 1).value)
            grade++;
        var news = new MSG_QX_GAME_FIGHTOVER_R
        {
            nRoomId = room, nPlaneId = plane, nPlaneScr = grade, nPlaneFightExp = planeExp, nPlaneGetExp = planeExp,
            // the rest bonus is listed separately
            nUserGold = goldOnce, nUserExp = once, nUserGoldAdd = gold - goldOnce, nUserExpAdd = exp - once,
            nPlaneDateExp = (int)player.Data.One<long>($"SELECT plane_exp FROM rest WHERE player = {player.Id}"),
            nPlaneMaxExp = parameterMagr.Instance.GetById(parameterMagr.PlaneExpADay).value,
        };
        player.GainExperience(exp);
        List<(int Item, int Count)> things = [(Rows.Gold, gold)];
        foreach (string item in share < Half ? [] : planeXpScoreMgr.Instance.GetById(grade)?.itemIds.Split('|', StringSplitOptions.RemoveEmptyEntries) ?? [])
        {
            int id = int.Parse(item, CultureInfo.InvariantCulture);
            things.Add((id, 1));
            news.ltData.Add(new() { nItemId = id, nItemNum = 1 });
        }
        if (left)
            player.Reward(things, match: room, exp: exp);
        else
            things.ForEach(thing => player.Give(thing.Item, thing.Count));
        // the results page compares the plane before and after, so this message must arrive before the new plane data
        player.Send(news);
        PlaneGrowth.GainExperience(player, plane, planeExp);
        player.Did(Deed.BattleFlown);
        player.Did(Deed.MatchFlown);
        if (won)
            player.Did(Deed.MatchWon);
        if (kills > 0)
            player.Did(Deed.PlaneShotDown, kills);
        return (exp, gold);
    }
}
