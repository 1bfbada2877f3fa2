/*
 * Gives a sign-in reward whenever TakeDaily grants one, and shows the game how far the cycle has
 * come. The table sign_in keeps the total of signed days, which is not reset when a cycle ends;
 * the place in the cycle is the remainder by the number of days. Greet sends the list of rewards
 * first and then the state, which Tell sends again after events that can change it.
 */
using qxmsg;
using Saltwing.Tables;

namespace Saltwing.Server;

/// <summary>Daily sign-in rewards, in a cycle of some weeks.</summary>
public sealed class SignIn : Module
{
    const string Day = "sign-in";

    static List<Configs.SignInDayData> Days => [.. SignInDayMgr.Instance.tableData.mDataMap.Values.OrderBy(day => day.id)];

    public override void Register(Registry registry) => registry.Answer<MSG_QX_GAME_QIANDAO, MSG_QX_GAME_QIANDAO_R>((player, _, answer) =>
    {
        if (!player.TakeDaily(Day))
        {
            answer.e = MSG_QX_GAME_QIANDAO_R.ERR_QD;
            return;
        }
        // The total before this sign-in is also the index of the reward: with 28 days, a total of
        // 30 gives Days[2], the third day.
        int signed = Signed(player);
        Configs.SignInDayData day = Days[signed % Days.Count];
        player.Data.Run($"INSERT INTO sign_in (player, signed) VALUES ({player.Id}, {signed + 1}) ON CONFLICT DO UPDATE SET signed = excluded.signed");
        Tell(player);
        player.Reward([(day.itemId, day.count)]);
    });

    public override void Greet(Player player)
    {
        player.Send(new MSG_QX_GAME_DB_DATA_QIANDAO_R
        {
            ltData = [.. Days.Select(day => new MSG_QX_GAME_DB_DATA_QIANDAO_R._QD { nDate = day.id, nItemId = day.itemId, nItemNum = day.count })],
        });
        Tell(player);
    }

    public override void NewDay(Player player) => Tell(player);

    /// <summary>A new level can unlock the sign-in.</summary>
    public override void Count(Player player, Deed deed, int count, int detail)
    {
        if (deed == Deed.PilotLevel)
            Tell(player);
    }

    static int Signed(Player player) => (int)player.Data.One<long>($"SELECT signed FROM sign_in WHERE player = {player.Id}");

    /// <summary>Sends the days as bits, which the game counts. A complete cycle stays visible until the next one can begin.</summary>
    static void Tell(Player player)
    {
        // This must happen before Waiting is asked, or a day opened by this call would still be
        // reported as closed.
        if (player.IsOpen((int)FunctionOpenType.SIGN))
            player.OpenDaily(Day);
        bool isOpen = player.Waiting(Day) > 0;
        // With 28 days, a total of 30 gives round 2 and the flags 3. A total of 28 gives 28 set
        // bits while the sign-in is closed, and none once it is open.
        int signed = Signed(player), round = signed % Days.Count;
        if (round == 0 && signed > 0 && !isOpen)
            round = Days.Count;
        // The shift is done in long because an int shifted by 32 would not move at all.
        player.Send(new MSG_QX_GAME_DATA_QIANDAO_R { nQDFlag = (int)((1L << round) - 1), nCurDate = isOpen ? 0 : 1 });
    }
}
