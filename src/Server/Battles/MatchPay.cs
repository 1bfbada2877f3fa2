using System.Globalization;
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>What a battle between people is worth.</summary>
public static class MatchPay
{
    const int Won = 3, GradeB = 311, Grades = 4;

    /// <summary>Share of a battle for which there are things besides.</summary>
    const double Half = 0.5;

    /// <param name="points">for all that he has done, at strongholds, too</param>
    /// <param name="seconds">in the air</param>
    /// <param name="share">of a whole battle that he has flown</param>
    /// <param name="left">he did not stay to the end, where the results would tell him of his pay: the reward window does</param>
    /// <returns>experience and gold</returns>
    public static (int Exp, int Gold) Give(Player player, int plane, bool ranked, bool won, int kills, int points, int seconds, double share, int room,
        bool left = false)
    {
        if (BattlePayMgr.Instance.tableData.Find((ranked ? "ranked" : "match") + (won ? "Won" : "Lost")) is not { } pay || seconds < pay.shortest
            && !player.World.InHaste)
            return default;
        int Of(int whole) => (int)Math.Round(whole * share);
        // a player who was called and hardly came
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
            // what rest has added stands beside it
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
        // the settlement compares the plane before and after, so this comes before the plane itself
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
